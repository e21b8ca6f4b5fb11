// Makes the Android and iOS projects in a temporary folder, and looks whether they say what the app needs.
import { cpSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { bin, root, run } from './tools.mjs';

const MANIFEST = 'android/app/src/main/AndroidManifest.xml';
const WINDOW = 'android/app/src/main/java/com/corvana/app/MainActivity.kt';
const INFO = 'ios/Corvana/Info.plist';
const ENTITLEMENTS = 'ios/Corvana/Corvana.entitlements';

/** A file of the projects, what is looked for in it, and whether it has to be there. */
const EXPECTED = [
  [MANIFEST, /android:allowBackup="false"/, true],
  [MANIFEST, /android:host="app\.corvana\.example"/, true],
  [MANIFEST, /android:pathPattern="\/\.\*\/o\/\.\*"/, true],
  [MANIFEST, /android\.intent\.action\.SEND/, true],
  [MANIFEST, /default_notification_channel_id" android:value="default"/, true],
  [WINDOW, /override fun onNewIntent/, true],
  [MANIFEST, /permission\.(CAMERA|READ_MEDIA_(IMAGES|VIDEO)|RECORD_AUDIO|WRITE_CONTACTS)"\/>/, false],
  [ENTITLEMENTS, /applinks:app\.corvana\.example/, true],
  [INFO, /NS(Camera|Microphone|FaceID)UsageDescription/, false],
  // How the libraries' own texts begin.
  [INFO, /Allow \$\(PRODUCT_NAME\)/, false],
  // Newer systems stop an app at its start that doesn't come in scenes.
  [INFO, /UIApplicationSceneManifest/, true],
  ['ios/Corvana/AppDelegate.swift', /startReactNative|UIWindow\(/, false],
];

/** Built for the local service, the app opens no links, and needs none of the certificates that Apple wants for them. */
const EXPECTED_WITHOUT_LINKS = [[ENTITLEMENTS, /associated-domains/, false]];

const checkProjects = async (rootUrl, expected) => {
  const folder = mkdtempSync(join(tmpdir(), 'corvana-'));
  try {
    for (const name of ['app.json', 'app.config.js', 'package.json', 'assets', 'plugins'])
      cpSync(join(root, name), join(folder, name), { recursive: true });
    symlinkSync(join(root, 'node_modules'), join(folder, 'node_modules'), 'junction');
    const extraEnv = { EXPO_PUBLIC_ROOT_URL: rootUrl, EXPO_PUBLIC_SHORT_LINK_ROOT_URL: '' };
    const made = await run(bin('expo'), ['prebuild', '--no-install'], { cwd: folder, extraEnv });
    if (made.code !== 0) return made;
    const faults = expected
      .filter(
        ([file, pattern, isWanted]) => pattern.test(readFileSync(join(folder, file), 'utf8')) !== isWanted,
      )
      .map(([file, pattern, isWanted]) => `${file} ${isWanted ? 'lacks' : 'holds'} ${pattern}`);
    return { code: faults.length, output: [made.output, ...faults].join('\n') };
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
};

/** Without it the app would start as well, and read no codes. */
const checkOwnModule = async () => {
  const found = await run(bin('expo-modules-autolinking'), ['resolve', '--platform', 'android', '--json']);
  return { ...found, code: found.output.includes('TextMessagesModule') ? 0 : 1 };
};

export const checkPhoneProjects = async () => {
  const checks = [
    () => checkProjects('https://app.corvana.example', EXPECTED),
    () => checkProjects('', EXPECTED_WITHOUT_LINKS),
    checkOwnModule,
  ];
  let made;
  for (const check of checks) {
    made = await check();
    if (made.code !== 0) break;
  }
  return made;
};
