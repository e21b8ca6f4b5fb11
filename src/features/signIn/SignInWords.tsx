/*
 * Greets somebody who comes back and says what to enter. The way to sign up is offered only beside
 * the phone wording.
 */
import { t } from '@/base/strings';
import { PlainText } from '@/ui/text/PlainText';
import { TextClass } from '@/ui/text/textClasses';
import { InlineLink } from './InlineLink';

/**
 * Stands outside the link, so it is not part of what can be pressed.
 */
const FULL_STOP = '.';

interface Props {
  isByEmail: boolean;
  /**
   * Cannot be called while isByEmail is true, as the link is not drawn then.
   */
  onSignUp(): void;
}

/** What stands above the card. */
export const SignInWords = ({ isByEmail, onSignUp }: Props) => (
  <>
    <PlainText type={TextClass.h4} role="heading">
      {t('login_welcome_back')}
    </PlainText>
    {isByEmail ? (
      <PlainText type={TextClass.p3}>{t('login_enter_email')}</PlainText>
    ) : (
      <PlainText type={TextClass.p3}>
        {t('login_enter_phone')}
        {t('login_no_account')}
        <InlineLink href="/sign-up" type={TextClass.p3} isBold onPress={onSignUp}>
          {t('login_sign_up_here')}
        </InlineLink>
        {FULL_STOP}
      </PlainText>
    )}
  </>
);
