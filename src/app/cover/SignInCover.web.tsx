/*
 * Draws the sign-in form from parts that don't wait for the app's store, and reports each press
 * that needs the app to its caller by a name. All that is typed lives in one `begun` state: the
 * inputs send partial changes, each render reads from it, and a layout effect hands each new
 * version to `keepBegunSignIn`. The rules for phone numbers are fetched only after the card has
 * had time to rise. Until then, and also where the fetch fails, the inputs fall back to the bare
 * text.
 */
import { useEffect, useLayoutEffect, useState } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { BackButton } from '@/features/chrome/BackButton';
import { HeaderBar } from '@/features/chrome/HeaderBar';
import { PlainTitle } from '@/features/chrome/PlainTitle';
import { aboveCardStyle } from '@/features/signIn/aboveCardStyle';
import { type BegunSignIn, keepBegunSignIn } from '@/features/signIn/begunSignIn';
import { IdentifierPrompt } from '@/features/signIn/IdentifierPrompt';
import { LabeledEmailInput } from '@/features/signIn/inputs/LabeledEmailInput';
import { countryLabel, NO_NUMBER, PhoneFields } from '@/features/signIn/inputs/PhoneFields';
import { countryName } from '@/features/signIn/inputs/regions';
import { SignInWords } from '@/features/signIn/SignInWords';
import { BackgroundPicture } from '@/ui/background/BackgroundPicture';
import { CardBody } from '@/ui/card/CardBody';
import { columnStyle } from '@/ui/card/column';
import { coveredByKeyboard } from '@/ui/keyboard/coveredByKeyboard';
import { useKeyboardInfo } from '@/ui/keyboard/useKeyboardInfo';
import { isMotionReduced } from '@/ui/motion/driver';
import { clipped } from '@/ui/motion/webStyles';
import { useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';
import { useHistoryStep } from './useHistoryStep.web';

/**
 * Only the type is taken here, which leaves no import behind at run time. The code itself comes
 * through the `import()` in the effect below; a plain import would make this form wait for it.
 */
type PhoneRules = typeof import('@/features/signIn/inputs/typePhoneNumber');

interface Props {
  /**
   * Called by the button in the header and, through `useHistoryStep`, by the browser's back
   * button. The header's button leaves the history entry where it is.
   */
  onBack(): void;
  /** A control was pressed that needs the app. */
  onPress(name: string): void;
  /** "Continue" was, and the app is still on its way. */
  isBusy: boolean;
}

/** Looks like the sign-in screen, and is there before the app, which then goes on with what was typed here. */
export const SignInCover = ({ onBack, onPress, isBusy }: Props) => {
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  const keyboard = useKeyboardInfo();
  // The hook reads the newest `onBack` through a ref, so a caller may pass a new function at each
  // render, as `Cover` does.
  useHistoryStep(onBack);
  const [begun, setBegun] = useState<BegunSignIn>({ isByEmail: false, phone: NO_NUMBER, email: '' });
  const { isByEmail, phone, email } = begun;
  // Until they have come, the digits stand as they are typed.
  const [rules, setRules] = useState<PhoneRules>();

  // Runs once for each mount. Leaving early cancels the timer, but not a fetch that has already
  // begun. If the fetch fails, `rules` stays undefined and typing goes on without it.
  useEffect(() => {
    const load = () =>
      void import('@/features/signIn/inputs/typePhoneNumber').then(setRules, () => undefined);
    const timer = setTimeout(load, DEFAULT_TRANSITION_ANIMATION_DURATION);
    return () => clearTimeout(timer);
  }, []);
  // There is no cleanup, on purpose of the handover: what was typed must outlast this form when it
  // is taken away. Going back is another matter, and there `Cover` clears it itself. The first run
  // already stores the empty form.
  useLayoutEffect(() => keepBegunSignIn(begun), [begun]);

  // Merges into the latest state and not into that of the last render, so that two changes in a
  // row don't undo each other.
  const change = (part: Partial<BegunSignIn>) => setBegun((before) => ({ ...before, ...part }));
  // `Cover` compares this very text with its own `t('continue_word')` to set `isBusy`. Another
  // text would lay the waiting view over the form.
  const submit = () => onPress(t('continue_word'));

  // The card's `key` changes with `isByEmail`, so switching mounts it anew and plays the rise
  // again; the typed values survive because they are held above it. Without `rules`, `??` takes
  // the plain branch: a calling code typed as "+49" is kept as "49".
  return (
    <View style={styles.screen}>
      <HeaderBar
        style={styles.header}
        left={<BackButton color={theme.colors.primaryText} onPress={onBack} />}
        title={<PlainTitle title={t('login_title')} color={theme.colors.primaryText} />}
      />
      <View style={[styles.screen, clipped]}>
        <BackgroundPicture />
        <ScrollView
          keyboardShouldPersistTaps="handled"
          style={styles.words}
          contentContainerStyle={aboveCardStyle}
        >
          <SignInWords isByEmail={isByEmail} onSignUp={() => onPress(t('login_sign_up_here'))} />
        </ScrollView>
        <View
          key={String(isByEmail)}
          style={[
            styles.card,
            !isMotionReduced() && styles.rising,
            { marginBottom: coveredByKeyboard(keyboard.keyboardHeight) },
          ]}
        >
          <CardBody
            color={theme.colors.primaryBackground}
            isDark={isDark}
            isKeyboardShowing={keyboard.isKeyboardShowing}
            style={columnStyle}
          >
            <View style={styles.prompt}>
              {isByEmail ? (
                <IdentifierPrompt
                  isBusy={isBusy}
                  onSubmit={submit}
                  other="log_in_via_phone"
                  onOther={() => change({ isByEmail: false })}
                >
                  <LabeledEmailInput
                    label={t('edit_profile_email')}
                    defaultValue={email}
                    textInputProps={{ onChangeText: (text) => change({ email: text }) }}
                    onSubmit={submit}
                  />
                </IdentifierPrompt>
              ) : (
                <IdentifierPrompt
                  isBusy={isBusy}
                  onSubmit={submit}
                  other="log_in_via_email"
                  onOther={() => change({ isByEmail: true })}
                >
                  <PhoneFields
                    autoFocus
                    label={t('edit_profile_phone_number')}
                    shown={phone}
                    onSubmit={submit}
                    onCountryPress={() => onPress(countryLabel(countryName(phone.region)))}
                    onNational={(text) =>
                      change({ phone: rules?.withNational(phone, text) ?? { ...phone, national: text } })
                    }
                    onCallingCode={(text) =>
                      change({
                        phone: rules?.withCallingCode(phone, text) ?? {
                          ...phone,
                          callingCode: text.replace('+', ''),
                        },
                      })
                    }
                  />
                </IdentifierPrompt>
              )}
            </View>
          </CardBody>
        </View>
      </View>
    </View>
  );
};

/**
 * `rising` holds animation keys that exist only on the web, which the native `ViewStyle` doesn't
 * know; hence the cast.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  // Its shadow falls on what stands below.
  header: { zIndex: 1 },
  words: { flexBasis: 0 },
  card: { flexShrink: 1 },
  prompt: { gap: spacingScale.small },
  rising: {
    animationDuration: `${DEFAULT_TRANSITION_ANIMATION_DURATION}ms`,
    animationKeyframes: { from: { transform: 'translateY(100%)' }, to: { transform: 'translateY(0)' } },
  } as unknown as ViewStyle,
});
