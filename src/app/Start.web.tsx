import { type ComponentType, useEffect, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
// @ts-expect-error The toolkit has no types for its own store of pictures.
import { ImageUriCache } from 'react-native-web/dist/modules/ImageLoader';
import { afterPainting } from '@/base/afterPainting';
import { isCovered, keepPage, makeWish, onCoverChange, raiseCover } from '@/base/device/cover';
import { isLoginKept } from '@/base/device/keptLogin';
import { removeSplash } from '@/base/device/splash';
import { t } from '@/base/strings';
import { introductionVideo } from '@/features/signIn/introductionVideo';
import { WelcomeView } from '@/features/signIn/WelcomeView';
import { welcomePages } from '@/features/signIn/welcomePages';
import type { RouteName } from '@/navigation/routes';
import { sleep } from '@/runtime/sleep';
import { SOURCE_IMAGE_WELCOME_BACKGROUND_3 } from '@/ui/background/sources';
import { PlainText } from '@/ui/text/PlainText';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import type { LaunchProperties } from './launchProperties';

const RETRY_PAUSE = 2000;

let reportFailure: () => void = () => undefined;

/** There is no app to go on with before this succeeds. */
const loadApp = async () => {
  for (;;) {
    try {
      return await import('./AppWithStore');
    } catch {
      reportFailure();
      await sleep(RETRY_PAUSE);
    }
  }
};

/**
 * The toolkit leaves a picture that it doesn't know out of the first drawing. Here equal screens follow each other,
 * so that it would vanish for a moment each time.
 */
const knowPictures = () => {
  for (const picture of [SOURCE_IMAGE_WELCOME_BACKGROUND_3, ...welcomePages.map((page) => page.picture)]) {
    ImageUriCache.add((picture as { uri: string }).uri);
  }
};

if (!isLoginKept()) {
  knowPictures();
  raiseCover();
}

const Waiting = () => {
  const [hasFailed, setHasFailed] = useState(false);
  const { backgroundOverlay, white } = useTheme().colors;
  useEffect(() => {
    reportFailure = () => setHasFailed(true);
  }, []);
  return (
    <View
      role="status"
      aria-label={t('loading')}
      style={[styles.waiting, { backgroundColor: backgroundOverlay }]}
    >
      <ActivityIndicator aria-hidden color={white} />
      {hasFailed && (
        <PlainText type={TextClass.p3} style={[styles.text, { color: white }]}>
          {t('error_unable_to_load_subtitle')}
        </PlainText>
      )}
    </View>
  );
};

const waysIn: Partial<Record<RouteName, () => Promise<unknown>>> = {
  SignInScreen: () => import('@/features/signIn/SignInScreen'),
  SignUpScreen: () => import('@/features/signIn/SignUpScreen'),
};

const Cover = () => {
  const [isWaiting, setIsWaiting] = useState(false);
  const open = (name: RouteName, params?: object) => {
    makeWish({ name, params });
    // Together, not one after the other. What fails here is asked for again by whoever needs it.
    Promise.allSettled([import('./AppWithStore'), waysIn[name]?.()]);
    setIsWaiting(true);
  };
  return (
    <View style={StyleSheet.absoluteFill}>
      <WelcomeView
        onLogIn={() => open('SignInScreen')}
        onSignUp={() => open('SignUpScreen')}
        onPlayVideo={(address) => open('ViewMediaModal', introductionVideo(address))}
        onPageChange={keepPage}
      />
      {isWaiting && <Waiting />}
    </View>
  );
};

/** Who isn't signed in sees the welcome screen first, and the rest of the app is fetched behind it. */
export const Start = (properties: LaunchProperties) => {
  // Not by Suspense, which would hold the app back for 300 ms however soon its code comes.
  const [app, setApp] = useState<{ AppWithStore: ComponentType<LaunchProperties> }>();
  const isWelcoming = useSyncExternalStore(onCoverChange, isCovered);

  // Before the browser paints, or the launch screen would stay for one frame more.
  useLayoutEffect(() => {
    const begin = () => void loadApp().then(setApp);
    if (!isCovered()) return begin();
    removeSplash();
    return afterPainting(begin);
  }, []);

  return (
    <View style={styles.fill}>
      {app && <app.AppWithStore {...properties} />}
      {isWelcoming && <Cover />}
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  waiting: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 24,
  },
  text: { textAlign: 'center' },
});
