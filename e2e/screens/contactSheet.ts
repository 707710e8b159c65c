import { html } from 'hono/html'
import type { Browser } from 'playwright-core'
import type { Shot } from './takeShots'

/**
 * The number of rows on one sheet. With more rows or smaller screenshots, the text would be too small to read
 * when the whole sheet is visible.
 */
export const ROWS_PER_SHEET = 2
const SCALE = 0.8
const DESKTOP_SCALE = 0.6

export interface Row {
  entry: { name: string; path: string }
  shots: Shot[]
}

const figureOf = ({ state, width, picture }: Shot) =>
  html`<figure>
    <figcaption>${state} · ${width} px</figcaption>
    <img
      width="${width * (width > 1000 ? DESKTOP_SCALE : SCALE)}"
      src="data:image/png;base64,${picture.toString('base64')}"
    />
  </figure>`

const rowOf = ({ entry, shots }: Row) =>
  html`<h2>${entry.name} <small>${entry.path}</small></h2>
    <section>${shots.map(figureOf)}</section>`

const sheetOf = (title: string, rows: Row[]) =>
  html`<!doctype html>
    <style>
      body {
        width: max-content;
        margin: 0;
        padding: 16px;
        background: #dde2eb;
        font: 16px sans-serif;
      }
      h1,
      h2 {
        margin: 8px 0 4px;
        font-size: 20px;
      }
      h1,
      small,
      figcaption {
        color: #454a55;
        font-size: 16px;
        font-weight: normal;
      }
      /* An address can hold a whole record. */
      small {
        display: inline-block;
        max-width: 1000px;
        overflow: hidden;
        text-overflow: ellipsis;
        vertical-align: bottom;
        white-space: nowrap;
      }
      section {
        display: flex;
        flex-wrap: wrap;
        max-width: 1800px;
        gap: 14px;
      }
      figure {
        margin: 0;
      }
    </style>
    <h1>${title}</h1>
    ${rows.map(rowOf)}`

export async function saveContactSheet(browser: Browser, path: string, title: string, rows: Row[]) {
  const tab = await browser.newPage()
  await tab.setContent(String(await sheetOf(title, rows)))
  await tab.locator('body').screenshot({ path })
  await tab.close()
}
