import { useReducer, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
// @ts-expect-error The toolkit has no types for its own store of pictures.
import { ImageUriCache } from 'react-native-web/dist/modules/ImageLoader';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { keepPage, keepPress, makeWish } from '@/base/device/cover';
import { restartApp } from '@/base/device/updates';
import { ThemeOption } from '@/base/enums';
import { t } from '@/base/strings';
import { keepBegunSignIn } from '@/features/signIn/begunSignIn';
import { introductionVideo } from '@/features/signIn/introductionVideo';
import { WelcomeView } from '@/features/signIn/WelcomeView';
import { welcomePages } from '@/features/signIn/welcomePages';
import type { RouteName } from '@/navigation/routes';
import { sleep } from '@/runtime/sleep';
import { SOURCE_IMAGE_WELCOME_BACKGROUND_3 } from '@/ui/background/sources';
import { Button } from '@/ui/button/Button';
import { outOfReach } from '@/ui/motion/webStyles';
import { PlainText } from '@/ui/text/PlainText';
import { TextClass } from '@/ui/text/textClasses';
import { THEMES } from '@/ui/theme/themes';
import { useColorScheme } from '@/ui/theme/useColorScheme';
import { ThemeProvider, useTheme } from '@/ui/theme/useTheme';

/**
 * The toolkit leaves a picture that it doesn't know out of the first drawing. Here equal screens follow each other,
 * so that it would vanish for a moment each time.
 */
export const knowPictures = () => {
  for (const picture of [SOURCE_IMAGE_WELCOME_BACKGROUND_3, ...welcomePages.map((page) => page.picture)]) {
    ImageUriCache.add((picture as { uri: string }).uri);
  }
};

type FormModule = typeof import('./SignInCover.web');

let form: FormModule | undefined;

/** Far smaller than the app, and so there long before it. */
export const loadForm = async () => {
  form ??= await import('./SignInCover.web').catch(() => undefined);
};

let formComesIn: Promise<unknown> = Promise.resolve();

/** Until then the app's code would only be in its way. */
export const formIsIn = () => formComesIn;

interface Props {
  /** The app's code did not come, and is asked for again. */
  hasFailed: boolean;
}

const Waiting = ({ hasFailed }: Props) => {
  const { backgroundOverlay, white } = useTheme().colors;
  return (
    <View
      role="status"
      aria-label={t('loading')}
      style={[styles.waiting, { backgroundColor: backgroundOverlay }]}
    >
      <ActivityIndicator aria-hidden color={white} />
      {hasFailed && (
        <>
          <PlainText type={TextClass.p3} style={[styles.text, { color: white }]}>
            {t('error_unable_to_load_subtitle')}
          </PlainText>
          {/* The server may have a newer build by now, and no longer the code that this page lacks. */}
          <Button title={t('update_restart_app')} onPress={() => restartApp().catch(() => undefined)} />
        </>
      )}
    </View>
  );
};

const CONTINUE = t('continue_word');

/** Together with the app, not after it. */
const waysIn: Partial<Record<RouteName, () => Promise<unknown>>> = {
  SignInScreen: () => import('@/features/signIn/SignInScreen'),
  SignUpScreen: () => import('@/features/signIn/SignUpScreen'),
};

/** What one can do before the app is there: read what it is for, and begin to sign in. */
export const Cover = ({ hasFailed: isAppAway }: Props) => {
  const [isWayInAway, setIsWayInAway] = useState(false);
  const [isSigningIn, setIsSigningIn] = useState(false);
  const [pressed, setPressed] = useState<string>();
  const [, redraw] = useReducer((count) => count + 1, 0);
  const scheme = useColorScheme();

  const hasFailed = isAppAway || isWayInAway;
  // The app asks for it again.
  const loadWayIn = (name: RouteName) => waysIn[name]?.().catch(() => setIsWayInAway(true));
  const open = (name: RouteName, params?: object) => {
    makeWish({ name, params });
    loadWayIn(name);
    setPressed(name);
  };
  const signIn = () => {
    makeWish({ name: 'SignInScreen' });
    setIsSigningIn(true);
    formComesIn = loadForm()
      .then(redraw)
      .then(() => sleep(DEFAULT_TRANSITION_ANIMATION_DURATION));
    formComesIn.then(() => loadWayIn('SignInScreen'));
  };
  const press = (name?: string) => {
    keepPress(name);
    setPressed(name);
  };
  const leaveForm = () => {
    makeWish(undefined);
    keepBegunSignIn(undefined);
    press(undefined);
    setIsSigningIn(false);
  };

  const SignInCover = isSigningIn ? form?.SignInCover : undefined;
  const isBusy = pressed === CONTINUE;
  const isWaiting = (isSigningIn && !SignInCover) || (pressed && (!isBusy || hasFailed));
  // What was chosen in the app is known to the page, too.
  const isDark = (document.documentElement.dataset.scheme ?? scheme) === 'dark';
  return (
    <View style={StyleSheet.absoluteFill}>
      <View style={[styles.fill, SignInCover && outOfReach]}>
        <WelcomeView
          onLogIn={signIn}
          onSignUp={() => open('SignUpScreen')}
          onPlayVideo={(address) => open('ViewMediaModal', introductionVideo(address))}
          onPageChange={keepPage}
        />
      </View>
      {SignInCover && (
        <ThemeProvider theme={THEMES[isDark ? ThemeOption.DARK : ThemeOption.LIGHT]}>
          <View style={StyleSheet.absoluteFill}>
            <SignInCover isBusy={isBusy} onBack={leaveForm} onPress={press} />
          </View>
        </ThemeProvider>
      )}
      {isWaiting && <Waiting hasFailed={hasFailed} />}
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
