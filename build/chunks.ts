import type { Rolldown } from 'vite'

const group = (name: string, ...paths: string[]) => ({ name, test: new RegExp(paths.join('|')) })

/**
 * Left alone, the bundler cuts what nearly every page needs into dozens of tiny files, and on a slow phone each
 * costs more than the code in it. A group also takes all that its members import, unless an earlier group has it.
 */
const groups: Rolldown.CodeSplittingGroup[] = [
  // All that the static pages need.
  group('bridge', 'common/bridge/VARovaru'),
  // What every other page starts with.
  group(
    'framework',
    // Its compiler is for designers' templates alone.
    'node_modules/(@vue/(?!compiler)|vue/|vue-router/|pinia/)',
    'plugin-vue:export-helper|preload-helper',
    'common/ui/lazy/refetchFailedCode',
    'common/(webview|queryProps|pageRouter|withoutSecrets|session/|theme/|http/(trustedGateways|client\\.|address\\.|renewByShell))',
    'common/(ui/(PageFrame|AddButton|centreTab)|use/use(BackButton|PageExit|Busy|Latest|Keyboard)\\.)',
  ),
  // What comes with a page's first request, which may have to show a toast or a button that tries again.
  group(
    'requests',
    'vant/es/(toast|popup|overlay|loading|icon|badge|button|utils|composables/use-route)',
    'common/ui/(toast\\.|loading/|popup/(WqVanPopup|popupRoom))',
  ),
  group('checkboxes', 'vant/es/(checkbox|checkbox-group)/'),
  group('small-modules', 'src/shell/(start|routes|clients|answers|layout/ShellPage)\\.'),
  // The sign-in screen starts with these, and the account screens share them.
  group(
    'small-forms',
    'src/shell/(form/(FormPage|FieldRow|MainButton|LoginTitle|TextButton)|openDocument|useConfiguredTexts)\\.',
    'common/ui/(EditionLogo|input/EasyInput)',
  ),
  group(
    'main-module',
    'foundation/(store/appStore|popup/panels)',
    'common/(bridge/openOnboarding|use/useCodeAhead|ui/lazy/(lazyView|lazyPart))',
    'common/ui/status/(StatusView|RetryLine|failureWords)',
  ),
  // What every page of the memorandum asks with.
  group('memo-requests', 'memorandum/(api/(clients|memoScheduleApi)|core/times)\\.'),
  group(
    'records',
    'foundation/(types/|api/(business|businessButton|menuMeta)Api|popup/popupService|text/recordTitle)',
    'common/(text/removeHTMLTag|ui/EmptyDataView)',
    'foundation/records/queryRules|business/list/listRules',
  ),
  // What any list is made of. It comes before the next two, which bring the main module along.
  group(
    'list-parts',
    'common/(use/use(PagedList|Selection|InView)\\.|ui/(SearchBox|icon/InlineGlyph|list/LongList))',
    'lucide-static/icons/(check|x)\\.svg',
  ),
  group('list-status', 'common/ui/list/PagedListStatus'),
  // What the record list shares with the record pickers.
  group(
    'record-lists',
    'foundation/records/(useList|ListTabs|StatusFilter|MissingParts|RecordCard|AddSign)',
    'form-engine/host/(ListSearchBar|useFilterForm)',
  ),
]

/**
 * Most of the entries, the groups and the record list runs at once. With this line a newer web view compiles a file
 * on another thread while it is read, and not function by function in the page's own. To an older one it is a comment.
 */
const COMPILE_AHEAD = '//# allFunctionsCalledOnLoad'

const compiledAhead = [...groups.map(({ name }) => name), 'FormListComponent']

export const chunkOutput: Rolldown.OutputOptions = {
  codeSplitting: { groups },
  postBanner: ({ name, isEntry }) => (isEntry || compiledAhead.includes(name) ? COMPILE_AHEAD : ''),
}
