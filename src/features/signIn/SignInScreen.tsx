import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { t } from '@/base/strings';
import { isEmail } from '@/base/text';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { authActions, USER_IDENTIFIER_METHOD } from '@/runtime/auth/actions';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import type { CardViewHandle } from '@/ui/card/cardProps';
import { PromptCard } from '@/ui/card/PromptCard';
import type { TextEntryInputHandle } from '@/ui/input/TextEntryInput';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { showError } from '@/ui/overlay/failures';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { AboveCard } from './AboveCard';
import { ContinueButton } from './ContinueButton';
import { InlineLink } from './InlineLink';
import { LabeledEmailInput } from './inputs/LabeledEmailInput';
import { PhoneNumberInput, type PhoneNumberInputHandle } from './inputs/PhoneNumberInput';
import { useIdentify } from './useIdentify';
import { useStaffTitle } from './useStaffTitle';

export interface IdentifyParams {
  /** Staff sign in as somebody else; the code then comes to them. */
  autoVerify?: boolean;
}

declare module '@/navigation/params' {
  interface RouteParams {
    SignInScreen: IdentifyParams;
  }
}

interface Props {
  navigation: NavigationProp<ParamListBase>;
  route: RouteProp<{ screen: IdentifyParams | undefined }>;
}

const { PHONE, EMAIL } = USER_IDENTIFIER_METHOD;

/** Asks who comes back, by phone number or by email address. */
export const SignInScreen = ({ navigation, route }: Props) => {
  const autoVerify = route.params?.autoVerify;
  useStaffTitle(autoVerify, 'login_as_title');
  const { isBusy, identify } = useIdentify();
  const [method, setMethod] = useState(PHONE);
  const phone = useRef<PhoneNumberInputHandle>(null);
  const email = useRef<TextEntryInputHandle>(null);
  const phoneCard = useRef<CardViewHandle>(null);
  const emailCard = useRef<CardViewHandle>(null);

  const switchTo = (next: USER_IDENTIFIER_METHOD) => {
    const [leaving, coming] = next === EMAIL ? [phoneCard, emailCard] : [emailCard, phoneCard];
    setMethod(next);
    Keyboard.dismiss();
    leaving.current?.hide();
    coming.current?.show();
  };

  const submitPhone = () => {
    if (!autoVerify && !phone.current?.isValidNumber()) {
      showError(t('phone_validation_error_title'));
      phone.current?.focus();
      return;
    }
    const number = phone.current?.getValue() ?? '';
    identify((...callbacks) =>
      authActions.loginViaPhoneNumber(number, autoVerify, false, false, ...callbacks),
    );
  };

  const submitEmail = () => {
    const address = email.current?.getValue() ?? '';
    if (!isEmail(address)) {
      showError(t('email_validation_error_title'));
      email.current?.focus();
      return;
    }
    identify((...callbacks) => authActions.loginViaEmail(address, autoVerify, false, ...callbacks));
  };

  return (
    <BackgroundScreen>
      <AboveCard>
        <Text type={TextClass.h4} role="heading">
          {t('login_welcome_back')}
        </Text>
        {method === PHONE ? (
          <Text type={TextClass.p3}>
            {t('login_enter_phone')}
            {t('login_no_account')}
            <InlineLink
              href="/sign-up"
              type={TextClass.p3}
              isBold
              onPress={() =>
                navigation.navigate(NAVIGATOR_ROUTE_NAMES.SIGNUP_SCREEN, route.params, { pop: true })
              }
            >
              {t('login_sign_up_here')}
            </InlineLink>
            .
          </Text>
        ) : (
          <Text type={TextClass.p3}>{t('login_enter_email')}</Text>
        )}
      </AboveCard>
      <PromptCard ref={phoneCard} onFocus={() => phone.current?.focus()}>
        <PhoneNumberInput ref={phone} label={t('edit_profile_phone_number')} onSubmit={submitPhone} />
        <ContinueButton isLoading={isBusy} onPress={submitPhone} />
        <Button
          type={ButtonClass.tertiary}
          title={t('log_in_via_email')}
          isDisabled={isBusy}
          onPress={() => switchTo(EMAIL)}
        />
      </PromptCard>
      <PromptCard ref={emailCard} shouldShowOnMount={false} onFocus={() => email.current?.focus()}>
        <LabeledEmailInput
          textInputRef={email}
          label={t('edit_profile_email')}
          textInputProps={{ autoFocus: false }}
          onSubmit={submitEmail}
        />
        <ContinueButton isLoading={isBusy} onPress={submitEmail} />
        <Button
          type={ButtonClass.tertiary}
          title={t('log_in_via_phone')}
          isDisabled={isBusy}
          onPress={() => switchTo(PHONE)}
        />
      </PromptCard>
    </BackgroundScreen>
  );
};
