import { svg } from './svg'

const logo = (color: string, mark: string) =>
  svg(
    120,
    120,
    `<rect width="120" height="120" rx="24" fill="${color}"/><path d="${mark}" fill="#fff" fill-rule="evenodd"/>`,
  )

export const logos = {
  'logo-none': logo('#b4bcc8', 'M34 26h52v70H34zM46 40v10h28V40zM46 60v10h28V60z'),
  'logo-company': logo('#1f6fe0', 'M60 20l35 20v40l-35 20-35-20V40zM60 42L44 51v18l16 9 16-9V51z'),
  'logo-second-company': logo('#e8802a', 'M58 22v52H28zM65 34l26 40H65zM22 81h76L86 97H34z'),
  'logo-school': logo('#2a9d6a', 'M22 34q20-6 35 6v52q-15-12-35-6zM98 34q-20-6-35 6v52q15-12 35-6z'),
  'logo-alumni': logo(
    '#a52a3c',
    'M60 30l44 20-44 20-44-20zM36 66l24 11 24-11v17q-24 16-48 0zM96 56h4v28h-4z',
  ),
  'logo-group': logo('#4b4fa8', 'M24 56h20v40H24zM50 24h20v72H50zM76 42h20v54H76z'),
}
