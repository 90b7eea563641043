// Checks the Android version without a phone: the app and every device SDK compile to byte code, and the native
// project that `npm run android` would build has what the SDKs need. Works without a network connection and without
// the Android SDK.
import { execFile } from 'node:child_process'
import { cp, mkdtemp, readFile, rm, stat, symlink } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { basename, join } from 'node:path'
import { promisify } from 'node:util'

const root = join(import.meta.dirname, '..')
const packages = join(root, 'node_modules')
const everySdk = join(root, 'tests/android/every-device-sdk.ts')

/** What the SDKs need in the native project, by file. */
const needs = {
  'app/src/main/AndroidManifest.xml': [
    ...['com.talvenor.orvi', 'orvi', 'sms'].map(scheme => `android:scheme="${scheme}"`),
    ...[
      'READ_CONTACTS',
      'WRITE_CALENDAR',
      'BLUETOOTH_CONNECT',
      'BLUETOOTH_SCAN',
      'ACCESS_COARSE_LOCATION',
      'ACCESS_FINE_LOCATION',
    ].map(permission => `"android.permission.${permission}"`),
    // Without it a reminder may come after the appointment has begun.
    'android.permission.USE_EXACT_ALARM',
    'com.google.android.gms.wallet.api.enabled',
    'com.facebook.sdk.ClientToken',
    // Two libraries set this colour, and Gradle stops unless the app has the last word.
    'default_notification_color" android:resource="@color/notification_icon_color" tools:replace="android:resource"',
    // Otherwise she can't take photos inside a web page.
    'com.reactnativestripesdk.StripeFileProvider" tools:node="remove"',
  ],
  // The icons at the top edge are dark.
  'app/src/main/res/values/styles.xml': ['"android:windowLightStatusBar">true<'],
  'app/src/main/java/com/talvenor/orvi/MainApplication.kt': [
    'if (TapToPay.isInTapToPayProcess()) { return }',
    // Otherwise a phone that is set to dark lays a grey strip over the foot of the app.
    'AppCompatDelegate.MODE_NIGHT_NO)\n    loadReactNative(this)',
  ],
  'app/google-services.json': ['"com.talvenor.orvi"'],
  'app/build.gradle': ['com.google.gms.google-services', 'com.google.firebase.crashlytics'],
  'build.gradle': ['kotlin-gradle-plugin:2.2.'],
  'gradle.properties': ['android.minSdkVersion=26'],
  // Gradle alone reads it, and without the channel a message that comes while the app is closed has no banner.
  '../firebase.json': ['"messaging_android_notification_channel_id": "default"'],
}

/** The folder of the Hermes compiler for each kind of computer. There is none for Linux on ARM. */
const compilers: Record<string, string> = {
  'linux x64': 'linux64-bin',
  'darwin x64': 'osx-bin',
  'darwin arm64': 'osx-bin',
}

/** Returns all that the program prints. */
async function run(program: string, args: string[], cwd = root): Promise<string> {
  const env = {
    ...process.env,
    CI: '1',
    EXPO_NO_GIT_STATUS: '1',
    EXPO_NO_TELEMETRY: '1',
    EXPO_OFFLINE: '1',
    // Without them the app is built without Facebook's SDK.
    FACEBOOK_APP_ID: '100000000000000',
    FACEBOOK_CLIENT_TOKEN: 'example',
  }
  try {
    const { stdout, stderr } = await promisify(execFile)(program, args, { cwd, env, maxBuffer: 2 ** 28 })
    return stdout + stderr
  } catch (error) {
    const { stdout = '', stderr = '' } = error as { stdout?: string; stderr?: string }
    throw new Error(`${basename(program)} ${args[0]} failed:\n${stdout}${stderr}`)
  }
}

/** The same two steps as in a phone build, but without optimising the code, which alone would take 20 s. */
async function byteCode(scratch: string): Promise<string> {
  const [script, code] = [join(scratch, 'index.js'), join(scratch, 'index.hbc')]
  const options = ['--platform', 'android', '--dev', 'false', '--minify', 'false']
  const files = ['--entry-file', everySdk, '--bundle-output', script]
  await run(join(packages, '.bin/expo'), ['export:embed', ...options, ...files])
  const computer = `${process.platform} ${process.arch}`
  const compiler = compilers[computer]
  if (!compiler) return `byte code left out, since Hermes has no compiler for ${computer}`
  const hermes = join(packages, `hermes-compiler/hermesc/${compiler}/hermesc`)
  await run(hermes, ['-emit-binary', '-O0', '-w', '-out', code, script])
  return `${((await stat(code)).size / 1e6).toFixed(1)} MB of byte code`
}

async function nativeProject(scratch: string): Promise<string> {
  // Works in a copy, because making the project also rewrites package.json.
  const copy = join(scratch, 'app')
  const leaveOut = /^(\..*|node_modules|android|ios|dist|test-results)$/
  await cp(root, copy, { recursive: true, filter: path => !leaveOut.test(path.slice(root.length + 1)) })
  await symlink(packages, join(copy, 'node_modules'))
  const prebuild = ['prebuild', '--platform', 'android', '--no-install']
  const printed = await run(join(packages, '.bin/expo'), prebuild, copy)
  const warnings = printed.split('\n').filter(line => line.includes('»'))
  if (warnings.length > 0) throw new Error(`Prebuild warns:\n${warnings.join('\n')}`)

  const missing: string[] = []
  for (const [file, texts] of Object.entries(needs)) {
    const content = await readFile(join(copy, 'android', file), 'utf8').catch(() => '')
    missing.push(...texts.filter(text => !content.includes(text)).map(text => `${file} lacks ${text}`))
  }

  const imports = (await readFile(everySdk, 'utf8')).matchAll(/from '((?:@[^/]+\/)?[^/']+)/g)
  const sdks = Array.from(imports, ([, name]) => name).filter(name => name !== '@clerk/expo') // that one is all JavaScript
  const linked = await Promise.all(
    ['react-native-config', 'resolve'].map(list =>
      run(join(packages, '.bin/expo-modules-autolinking'), [list, '--json', '--platform', 'android'], copy),
    ),
  )
  missing.push(
    ...sdks.filter(name => !linked.join().includes(`"${name}"`)).map(name => `${name} is not linked`),
  )

  if (missing.length > 0) throw new Error(`The native project is incomplete:\n${missing.join('\n')}`)
  return `native project with ${sdks.length} device SDKs`
}

async function report(work: Promise<string>): Promise<void> {
  const start = performance.now()
  try {
    console.log(`${await work} (${((performance.now() - start) / 1000).toFixed(1)} s)`)
  } catch (error) {
    console.error(error instanceof Error ? error.message : error)
    process.exitCode = 1
  }
}

const scratch = await mkdtemp(join(tmpdir(), 'orvi-android-'))
await Promise.all([report(byteCode(scratch)), report(nativeProject(scratch))])
await rm(scratch, { recursive: true })
