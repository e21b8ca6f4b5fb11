/*
 * Holds the state of one certificate request: whether cases are being chosen, which are ticked,
 * and whether the request is under way. choose moves the flag, the selection and the prompt
 * together, and the flag then sets the feed filters, which narrows the list to redeemed cases.
 * generate sends the ticked cases; success runs confirm, which shows the certificate's reference
 * and ends the choosing, while a failure clears the ticks but leaves the user choosing.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { CME_GENERATE_CERTIFICATE } from '@/base/analyticsEvents';
import { fill, t } from '@/base/strings';
import { cmeActions } from '@/domain/cme/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { useSelection } from '@/features/feeds/useSelection';
import type { CmeCertificate } from '@/models/cme';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { ButtonClass } from '@/ui/button/buttonClasses';
import type { PromptRouterHandle } from '@/ui/prompt/promptTypes';

export const CmeOverviewPrompt = { DEFAULT: 'DEFAULT', CERT: 'CERT' } as const;

/** Choosing redeemed cases, and having a certificate sent for them. */
export const useCertificate = (source: string) => {
  const dispatch = useDispatch();
  const email = useSelector(myUserSelectors.email);
  // Empty until the caller has mounted its PromptRouter with this ref, hence the optional calls.
  const router = useRef<PromptRouterHandle>(null);
  const selection = useSelection();
  const [isChoosing, setIsChoosing] = useState(false);
  const [isSending, setIsSending] = useState(false);

  // The selection is cleared in both directions, so ticks from one round never carry over into the
  // next.
  const choose = (isOn: boolean) => {
    setIsChoosing(isOn);
    selection.clear();
    router.current?.switchTo({ prompt: isOn ? CmeOverviewPrompt.CERT : CmeOverviewPrompt.DEFAULT });
  };

  // The tab and a case's link open a list each, but the filters are one: they follow the list that is in view.
  useFocusEffect(
    useCallback(() => {
      // Runs on gaining focus and whenever isChoosing changes while in focus. Without useCallback
      // it would dispatch after every render.
      dispatch(cmeActions.setFeedFilters({ feedFilters: isChoosing ? { cme_redeemed: true } : null }));
    }, [dispatch, isChoosing]),
  );

  const confirm = ({ referenceHash, totalCmeCredits }: CmeCertificate) => {
    CvnAlertModal.alert(
      fill(t('cme_cert_modal_title'), { '%s': referenceHash, '%n': totalCmeCredits }),
      fill(t('cme_cert_modal_body'), { '%e': email ?? '' }),
      [{ title: `${t('got_it')}!`, type: ButtonClass.primary, onPress: CvnAlertModal.dismiss }],
    );
    choose(false);
    track(CME_GENERATE_CERTIFICATE, ANALYTICS_ACTION_EVENTS.CONFIRMED, { source });
  };

  const generate = () => {
    setIsSending(true);
    track(CME_GENERATE_CERTIFICATE, ANALYTICS_ACTION_EVENTS.CLICKED, { source });
    dispatch(
      cmeActions.generateCmeCertificate({
        contextIsrls: selection.isrls,
        successCallback: confirm,
        failureCallback: selection.clear,
        // Ends the busy state for either outcome, as neither confirm nor the clearing of ticks
        // does so.
        alwaysCallback: () => setIsSending(false),
      }),
    );
  };

  return { router, selection, isChoosing, isSending, choose, generate };
};
