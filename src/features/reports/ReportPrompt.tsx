/*
 * Posts a report about one context and owns what surrounds the call: the lock against double
 * sending, the progress bar, the toast or error, and the word to the caller. ReportSteps collects
 * reason and explanation and calls submit, which takes the lock and dispatches the request; the
 * callbacks then release it and, on success, drop the kept form. The request can outlive the card,
 * so the callbacks also have to work after unmounting.
 */
import { type ReactNode, useRef, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useDispatch } from 'react-redux';
import { t } from '@/base/strings';
import { insightActions } from '@/domain/insights/actions';
import type { AnyIsrl } from '@/models/isrl';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import { useIsMounted } from '@/ui/hooks/refs';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnToast, ToastType } from '@/ui/overlay/CvnToast';
import { hideError, showFailure } from '@/ui/overlay/failures';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import { useTheme } from '@/ui/theme/useTheme';
import { ReportSteps } from './ReportSteps';

interface Props {
  /** A case, or the insight behind a chat item. */
  contextIsrl: AnyIsrl;
  onSuccess?(): void;
  onCancel?(): void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Sends a report to the team. After a failure it stays as it was, ready for another try. */
export const ReportPrompt = ({ contextIsrl, onSuccess, onCancel, ...rest }: Props) => {
  const dispatch = useDispatch();
  const { blue } = useTheme().colors;
  const [isSubmitting, setIsSubmitting] = useState(false);
  // A second press may come before the buttons are drawn again.
  const isOut = useRef(false);

  // By the time of a late answer, the next report may be in the making.
  const isShown = useIsMounted();

  // Ref, state and bar change together. The ref blocks a second submit at once, while the state
  // reaches the buttons only with the next render.
  const setBusy = (isBusy: boolean) => {
    isOut.current = isBusy;
    setIsSubmitting(isBusy);
    dispatch((isBusy ? showProgressBar : hideProgressBar)(getDetailPanel()));
  };

  // The toast shows even if the card has been closed by then; only onSuccess is held back.
  const tellSuccess = () => {
    hideError();
    new CvnToast({
      type: ToastType.SUCCESS,
      title: t('report_success_title'),
      desc: t('report_success_desc'),
    }).show();
    if (isShown.current) onSuccess?.();
  };

  const submit = (reason: string, explanation: string, onSent: () => void) => {
    if (isOut.current) return false;
    setBusy(true);
    dispatch(
      insightActions.postReport({
        contextIsrl,
        reason,
        explanation,
        // onSent does not depend on isShown, so the kept form is dropped even when the card is
        // gone.
        successCallback: () => {
          onSent();
          tellSuccess();
        },
        // onSent is not called here, so reason and explanation stay held for the retry.
        failureCallback: ({ errors }) => showFailure(errors),
        alwaysCallback: () => setBusy(false),
      }),
    );
    // True means that the report was taken, not that it has arrived.
    return true;
  };

  return (
    <ReportSteps
      {...rest}
      contextIsrl={contextIsrl}
      header={
        <Text type={TextClass.p3} isBold>
          {t('report_prompt_reason_title')}
        </Text>
      }
      isExplanationTitleBold
      renderMark={(isChosen, testID) => (
        <Icon
          type={isChosen ? IconType.CHECKBOX_FILLED : IconType.CHECKBOX}
          iconSize={14}
          rx={BORDER_RADIUS_MAX}
          color={blue}
          testID={testID}
        />
      )}
      isSubmitting={isSubmitting}
      onSubmit={submit}
      onCancel={() => onCancel?.()}
    />
  );
};
