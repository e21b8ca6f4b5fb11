/*
 * Registers a newcomer through identify, by phone number alone or, if the phone field reports an
 * international number, by email address and number. One submit serves the button and both fields;
 * it checks number, consent and address in that order and stops at the first that fails. Typed
 * text goes to a kept form, while consent and the international flag start anew with each mount.
 */
import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { t } from '@/base/strings';
import { isEmail } from '@/base/text';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { authActions } from '@/runtime/auth/actions';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { PromptCard } from '@/ui/card/PromptCard';
import type { TextEntryInputHandle } from '@/ui/input/TextEntryInput';
import { useKeptForm } from '@/ui/input/useKeptForm';
import { showError } from '@/ui/overlay/failures';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { AboveCard } from './AboveCard';
import type { BegunSignIn } from './begunSignIn';
import { ContinueButton } from './ContinueButton';
import { InlineLink } from './InlineLink';
import { LabeledEmailInput } from './inputs/LabeledEmailInput';
import { PhoneNumberInput, type PhoneNumberInputHandle } from './inputs/PhoneNumberInput';
import { PoliciesRow } from './PoliciesRow';
import type { IdentifyParams } from './SignInScreen';
import { useIdentify } from './useIdentify';
import { useStaffTitle } from './useStaffTitle';

/**
 * Merges into the same map as the sign-in route. Both take IdentifyParams, so each screen can hand
 * its own params to the other and staff stay in their mode.
 */
declare module '@/navigation/params' {
  interface RouteParams {
    SignUpScreen: IdentifyParams;
  }
}

interface Props {
  navigation: NavigationProp<ParamListBase>;
  route: RouteProp<{ screen: IdentifyParams | undefined }>;
}

/** Takes a newcomer's phone number and, where text messages may not arrive, an email address for the code. */
export const SignUpScreen = ({ navigation, route }: Props) => {
  const autoVerify = route.params?.autoVerify;
  useStaffTitle(autoVerify, 'signup_as_title');
  const { isBusy, identify } = useIdentify();
  // The prefix differs from that of the sign-in screen, so the two forms have separate keys: "sign
  // up true" here, "log in true" there.
  const form = useKeptForm<Pick<BegunSignIn, 'phone' | 'email'>>(`sign up ${autoVerify ?? ''}`);
  // Nobody else's consent counts, so each visit asks for it.
  const [isAccepted, setIsAccepted] = useState(false);
  // Set by the phone field. Until that reports true there is no email field.
  const [isInternational, setIsInternational] = useState(false);
  const phone = useRef<PhoneNumberInputHandle>(null);
  // Null as long as isInternational is false, because the field is not mounted then.
  const email = useRef<TextEntryInputHandle>(null);

  const submit = () => {
    // A missing handle counts as invalid. Staff with autoVerify skip this check but neither of the
    // two below.
    if (!autoVerify && !phone.current?.isValidNumber()) {
      showError(t('phone_validation_error_title'));
      phone.current?.focus();
      return;
    }
    // Stands before both requests, so neither is made without the tick.
    if (!isAccepted) {
      showError(t('sign_up_terms_incomplete'), t('sign_up_terms_incomplete_desc'));
      return;
    }
    const number = phone.current?.getValue() ?? '';
    // Has to return before the address is read: without an email field it would be '' and there
    // would be nothing to focus.
    if (!isInternational) {
      identify((...callbacks) =>
        authActions.signUpViaPhoneNumber(number, autoVerify, false, false, ...callbacks),
      );
      return;
    }
    // The field is mounted on this path, so the '' is there for the type of the ref.
    const address = email.current?.getValue() ?? '';
    if (!isEmail(address)) {
      showError(t('email_validation_error_title'));
      email.current?.focus();
      return;
    }
    // Both go along, the address first and the number second.
    identify((...callbacks) => authActions.signUpViaEmail(address, number, autoVerify, false, ...callbacks));
  };

  // The email field is mounted anew whenever the number turns international and then begins with
  // form.held.email, which is why its text is held as it is typed. The tick is turned from its
  // previous value, so two quick presses cancel each other out.
  return (
    <BackgroundScreen>
      <AboveCard>
        <Text type={TextClass.h4} role="heading">
          {t('login_welcome_to_cvn')}
        </Text>
        <Text type={TextClass.p3} selectable>
          {t('sign_up_about_us')}
        </Text>
        <Text type={TextClass.p3} selectable>
          {t('sign_up_our_mission')}
        </Text>
        <Text type={TextClass.p3}>
          {t('sign_up_have_account')}
          <InlineLink
            href="/log-in"
            type={TextClass.p3}
            isBold
            onPress={() =>
              navigation.navigate(NAVIGATOR_ROUTE_NAMES.SIGNIN_SCREEN, route.params, { pop: true })
            }
          >
            {t('sign_up_log_in_here')}
          </InlineLink>
          .
        </Text>
      </AboveCard>
      <PromptCard>
        <Text type={TextClass.p3} isBold>
          {t('sign_up_create_account')}
        </Text>
        <PhoneNumberInput
          ref={phone}
          label={t('edit_profile_phone_number')}
          begun={form.held.phone}
          onChange={(number) => form.hold({ phone: number })}
          onSubmit={submit}
          onIsInternational={setIsInternational}
        />
        {isInternational && (
          <LabeledEmailInput
            textInputRef={email}
            label={t('edit_profile_email')}
            defaultValue={form.held.email}
            textInputProps={{ autoFocus: false, onChangeText: (text) => form.hold({ email: text }) }}
            onSubmit={submit}
          />
        )}
        <PoliciesRow isAccepted={isAccepted} onToggle={() => setIsAccepted((before) => !before)} />
        <ContinueButton isLoading={isBusy} onPress={submit} />
      </PromptCard>
    </BackgroundScreen>
  );
};
