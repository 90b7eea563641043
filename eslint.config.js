/*
 * Turns the architecture of the project into lint rules. Two mechanisms work together: zones say
 * which folder may not import from which, and patterns say which packages or names a folder may
 * not import. The patterns are defined one by one and then combined for each group of folders at
 * the end. The order there matters, because where several blocks match a file, the last one
 * decides a rule.
 */
import { defineConfig, globalIgnores } from 'eslint/config'
import expo from 'eslint-config-expo/flat.js'

/** Each folder may import from those after it, never from those before it. */
const layers = ['routes', 'components', 'hooks', 'actions', 'services', 'platform']
/**
 * Not part of the order above: these two may import each other, but none of the layers.
 */
const shared = ['utils', 'constants']
const way = layers.join(' → ')

/** Which folders may not import from which. Paths are resolved first, so `@/` and `../` are treated alike. */
const borders = [
  ...layers.slice(1).map((target, above) => ({
    target,
    from: layers.slice(0, above + 1),
    message: `Imports go one way: ${way}. Move what ${target} needs to ${target}, utils or constants.`,
  })),
  {
    target: shared,
    from: layers,
    message:
      'Everyone uses utils and constants, so they use only each other. Move the code to the folder that it needs.',
  },
  {
    target: [...layers, ...shared],
    from: ['sandbox', 'scripts', 'tests'],
    message: 'The app knows the sandbox over HTTP only. What both need is part of a request or an answer.',
  },
  {
    target: 'sandbox',
    from: [...layers, ...shared],
    except: ['./database.types.ts'],
    message:
      'The sandbox knows the app over HTTP only. The one thing they share is the types of services/database.types.',
  },
]

const supabase = {
  regex: '^@supabase/',
  message: 'Only services/ talks to the back end: put the request into a function there.',
}

/**
 * The closing group ends the name at a slash or at the end, so "expo-network/build" is caught and
 * "expo-networking" isn't.
 */
const deviceSdks = {
  regex: `^(${[
    '@clerk/.*',
    '@react-native-firebase/.*',
    '@stripe/.*',
    'expo-(calendar|contacts|file-system|image-picker|network|notifications|screen-orientation|secure-store)',
    'react-native-(fbsdk-next|image-colors|share|view-shot|webview)',
  ].join('|')})(/|$)`,
  message: "Device SDKs belong in platform/<facility>/, where the browser's form stands beside the phone's.",
}

/**
 * Only the matching names are refused: View from the same package passes, RectButton doesn't.
 */
const touchables = {
  regex: '^react-native(-gesture-handler)?$',
  importNamePattern: '^(Pressable|Touchable.*|.*Button)$',
  message: 'Raw touchables belong in components/ui: its buttons have a label and lock while they work.',
}

/**
 * The pattern ends after the name, so "date-fns/format" passes.
 */
const wholeDateLibrary = {
  regex: '^date-fns$',
  message:
    'Import each function from its own file, as in date-fns/format: reading all of them delays the start.',
}

const runningCode = {
  regex: 'services/database\\.types$',
  allowTypeImports: true,
  message: 'The sandbox takes types from here and nothing that runs: write `import type`.',
}

const stacks = {
  regex: '^expo-router$',
  importNamePattern: '^Stack$',
  message: 'Use the Stack of components/ui/screens: if one of its screens breaks, the others keep working.',
}

const appLook = {
  regex: '(constants/colors|text/themed-text)$',
  message: 'The public page has colours and fonts of its own: take them from PageText and usePageLook.',
}

/**
 * A later block replaces the options of this rule and doesn't add to them. Each block must
 * therefore repeat every pattern that should still hold in its folders.
 */
const refuse = (...patterns) => ({ 'no-restricted-imports': ['error', { patterns }] })

/**
 * The first block with patterns covers all app folders, and narrower ones then lift what a folder
 * is there for: touchables in components/ui, Supabase in services, device SDKs in platform. The
 * block for tests comes after them, so it switches both import rules off there.
 */
export default defineConfig([
  globalIgnores([
    'dist',
    'android',
    'ios',
    '.expo',
    '.sandbox',
    'test-results',
    'services/database.types.ts',
  ]),
  expo,
  {
    rules: {
      'import/no-restricted-paths': ['error', { zones: borders }],
      'import/namespace': 'off', // The compiler checks this already, and here it would take nine tenths of the time.
      'react/no-unescaped-entities': 'off', // Apostrophes in texts need no escaping.
    },
  },
  {
    files: [...layers, ...shared].map(folder => `${folder}/**`),
    rules: refuse(supabase, deviceSdks, touchables, wholeDateLibrary, stacks),
  },
  { files: ['components/ui/**'], rules: refuse(supabase, deviceSdks, wholeDateLibrary, stacks) },
  {
    files: ['components/page/{look,templates,cards}/**'],
    rules: refuse(supabase, deviceSdks, touchables, wholeDateLibrary, stacks, appLook),
  },
  { files: ['services/**'], rules: refuse(deviceSdks, touchables, wholeDateLibrary) },
  { files: ['platform/**'], rules: refuse(supabase, touchables, wholeDateLibrary) },
  { files: ['sandbox/**'], rules: refuse(runningCode) },
  {
    files: ['**/*.test.{ts,tsx}'],
    rules: { 'import/no-restricted-paths': 'off', 'no-restricted-imports': 'off' },
  },
  {
    // Playwright's fixtures begin with an empty pattern, and the `use` they end in is no React hook.
    files: ['tests/e2e/**'],
    rules: { 'no-empty-pattern': 'off', 'react-hooks/rules-of-hooks': 'off' },
  },
])
