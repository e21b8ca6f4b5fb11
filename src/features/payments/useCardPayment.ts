import { useEffect, useRef } from 'react';
import { Keyboard } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { hideValue } from '@/base/secrets';
import { fill, t } from '@/base/strings';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { DEFAULT_HTTP_TIMEOUT } from '@/runtime/requests/callWithRetry';
import { sleep } from '@/runtime/sleep';
import { useStateAndRef } from '@/ui/hooks/state';
import { showError } from '@/ui/overlay/failures';
import { usePause } from '@/ui/press/usePause';
import type { CreditCardInputHandle } from './CreditCardInput';
import { StripeTokenType, type TokenAnswer } from './cardField/kit';

const showCardError = ({ error }: TokenAnswer = {}) =>
  showError(
    error?.message
      ? [error.code, error.message].filter(Boolean).join(': ')
      : t('credit_card_payment_create_token_error_title'),
    t('credit_card_payment_create_token_error_desc'),
  );

/** Turns what stands in the card block into a means to pay. It is busy while the provider makes a token. */
export const useCardPayment = (currency: string) => {
  const dispatch = useDispatch();
  const name = useSelector(myUserSelectors.fullName) ?? undefined;
  const card = useRef<CreditCardInputHandle>(null);
  const [isBusy, setIsBusy, isBusyNow] = useStateAndRef(false);
  const pause = usePause();

  // Also let go of when the card is taken away meanwhile.
  useEffect(() => {
    if (!isBusy) return;
    dispatch(showProgressBar());
    return () => void dispatch(hideProgressBar());
  }, [isBusy, dispatch]);

  const askForToken = async (input: CreditCardInputHandle): Promise<TokenAnswer> => {
    setIsBusy(true);
    const token = input.createToken({ type: StripeTokenType.CARD, name, currency }).catch(() => ({}));
    // Nothing is paid with a token that comes later.
    const answer = await Promise.race([token, sleep(DEFAULT_HTTP_TIMEOUT).then(() => ({}))]);
    setIsBusy(false);
    return answer;
  };

  /** Calls `pay` with a token, or without one for the saved card; else tells the user what is wrong. */
  const confirm = async (amount: number | undefined, pay: (amount: number, token?: string) => void) => {
    Keyboard.dismiss();
    if (isBusyNow.current || pause.isOn()) return;
    if (!amount || amount < 0) {
      const rule = fill(t('payment_amount_validation_error_desc'), { '%d': 0 });
      return showError(t('payment_amount_validation_error_title'), rule);
    }
    const input = card.current;
    if (input?.isExistingCard && !input.isEditing) {
      pause.begin();
      return pay(amount);
    }
    if (!input?.cardDetails?.complete) return showCardError();
    const answer = await askForToken(input);
    // The prompt has gone meanwhile: it was left, or an earlier press has been paid for.
    if (!card.current) return;
    if (answer.error || !answer.token) return showCardError(answer);
    hideValue(answer.token.id);
    pause.begin();
    pay(amount, answer.token.id);
  };

  return { card, isBusy, isBusyNow, confirm };
};
