/*
 * Sends a phone number or an email address through identify to the matching login action. Both
 * cards stay mounted: method picks the words above them, while the card handles hide one and show
 * the other. Typed text goes to a kept form, whose held values fill the fields at mount unless
 * takeBegunSignIn supplies an entry.
 */
import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { t } from '@/base/strings';
import { isEmail } from '@/base/text';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { authActions, USER_IDENTIFIER_METHOD } from '@/runtime/auth/actions';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import type { CardViewHandle } from '@/ui/card/cardProps';
import { PromptCard } from '@/ui/card/PromptCard';
import type { TextEntryInputHandle } from '@/ui/input/TextEntryInput';
import { useKeptForm } from '@/ui/input/useKeptForm';
import { Keyboard } from '@/ui/keyboard/CvnKeyboardProvider';
import { hideError, showError } from '@/ui/overlay/failures';
import { AboveCard } from './AboveCard';
import { type BegunSignIn, takeBegunSignIn } from './begunSignIn';
import { IdentifierPrompt } from './IdentifierPrompt';
import { LabeledEmailInput } from './inputs/LabeledEmailInput';
import { PhoneNumberInput, type PhoneNumberInputHandle } from './inputs/PhoneNumberInput';
import { SignInWords } from './SignInWords';
import { useIdentify } from './useIdentify';
import { useStaffTitle } from './useStaffTitle';

export interface IdentifyParams {
  /** Staff sign in as somebody else; the code then comes to them. */
  autoVerify?: boolean;
}

/**
 * Declaration merging adds this route to the shared map, so its params are typed beside the screen
 * that reads them.
 */
declare module '@/navigation/params' {
  interface RouteParams {
    SignInScreen: IdentifyParams;
  }
}

interface Props {
  navigation: NavigationProp<ParamListBase>;
  /**
   * The params may be undefined because the welcome screen navigates here without them.
   */
  route: RouteProp<{ screen: IdentifyParams | undefined }>;
}

const { PHONE, EMAIL } = USER_IDENTIFIER_METHOD;

/** Asks who comes back, by phone number or by email address. */
export const SignInScreen = ({ navigation, route }: Props) => {
  const autoVerify = route.params?.autoVerify;
  useStaffTitle(autoVerify, 'login_as_title');
  const { isBusy, identify } = useIdentify();
  // Passed as the initializer, so the entry is taken at mount and not again with later drawings.
  const [inPlace] = useState(takeBegunSignIn);
  // Staff get a form of their own: autoVerify true gives the key "log in true", undefined gives
  // "log in " with nothing after it.
  const form = useKeptForm<BegunSignIn>(`log in ${autoVerify ?? ''}`);
  // Fixed at mount, so that typing or switching does not change which card started out or what its
  // field began with.
  const [begun] = useState(inPlace ?? form.held);
  // Puts the taken entry into the kept form as well. As an effect event it can read inPlace and
  // form without making the mount effect depend on them.
  const keepBegun = useEffectEvent(() => inPlace && form.hold(inPlace));
  useEffect(() => void keepBegun(), []);
  // An isByEmail that is not set counts as phone.
  const [method, setMethod] = useState(begun.isByEmail ? EMAIL : PHONE);
  const phone = useRef<PhoneNumberInputHandle>(null);
  const email = useRef<TextEntryInputHandle>(null);
  const phoneCard = useRef<CardViewHandle>(null);
  const emailCard = useRef<CardViewHandle>(null);

  const switchTo = (next: USER_IDENTIFIER_METHOD) => {
    // For EMAIL the phone card leaves and the email card comes; for PHONE it is the other way
    // round.
    const [leaving, coming] = next === EMAIL ? [phoneCard, emailCard] : [emailCard, phoneCard];
    setMethod(next);
    // Held along with the text, because isByEmail decides at mount which card is shown first.
    form.hold({ isByEmail: next === EMAIL });
    hideError();
    Keyboard.dismiss();
    leaving.current?.hide();
    coming.current?.show();
  };

  const submitPhone = () => {
    // A missing handle counts as invalid, since undefined is negated to true. With autoVerify the
    // number goes on as it was typed.
    if (!autoVerify && !phone.current?.isValidNumber()) {
      showError(t('phone_validation_error_title'));
      phone.current?.focus();
      return;
    }
    const number = phone.current?.getValue() ?? '';
    // The callbacks come from identify and must stand last, behind the action's own arguments.
    identify((...callbacks) =>
      authActions.loginViaPhoneNumber(number, autoVerify, false, false, ...callbacks),
    );
  };

  const submitEmail = () => {
    const address = email.current?.getValue() ?? '';
    // Unlike the number, the address is checked for staff too.
    if (!isEmail(address)) {
      showError(t('email_validation_error_title'));
      email.current?.focus();
      return;
    }
    identify((...callbacks) => authActions.loginViaEmail(address, autoVerify, false, ...callbacks));
  };

  // A card is in place only for a taken entry of its own kind: isByEmail false marks the phone
  // card, true the email card. If nothing was taken neither is marked, and if isByEmail is left
  // out the phone card shows without being marked.
  return (
    <BackgroundScreen>
      <AboveCard>
        <SignInWords
          isByEmail={method === EMAIL}
          onSignUp={() =>
            navigation.navigate(NAVIGATOR_ROUTE_NAMES.SIGNUP_SCREEN, route.params, { pop: true })
          }
        />
      </AboveCard>
      <PromptCard
        ref={phoneCard}
        shouldShowOnMount={!begun.isByEmail}
        isInPlace={inPlace?.isByEmail === false}
        onFocus={() => phone.current?.focus()}
      >
        <IdentifierPrompt
          isBusy={isBusy}
          onSubmit={submitPhone}
          other="log_in_via_email"
          onOther={() => switchTo(EMAIL)}
        >
          <PhoneNumberInput
            ref={phone}
            label={t('edit_profile_phone_number')}
            begun={begun.phone}
            onChange={(number) => form.hold({ phone: number })}
            onSubmit={submitPhone}
          />
        </IdentifierPrompt>
      </PromptCard>
      <PromptCard
        ref={emailCard}
        shouldShowOnMount={begun.isByEmail ?? false}
        isInPlace={inPlace?.isByEmail}
        onFocus={() => email.current?.focus()}
      >
        <IdentifierPrompt
          isBusy={isBusy}
          onSubmit={submitEmail}
          other="log_in_via_phone"
          onOther={() => switchTo(PHONE)}
        >
          <LabeledEmailInput
            textInputRef={email}
            label={t('edit_profile_email')}
            defaultValue={begun.email}
            textInputProps={{ autoFocus: false, onChangeText: (text) => form.hold({ email: text }) }}
            onSubmit={submitEmail}
          />
        </IdentifierPrompt>
      </PromptCard>
    </BackgroundScreen>
  );
};
