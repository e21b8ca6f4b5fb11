/*
 * Asks first whether the user likes the app, then branches: a yes leads to the offer to rate it in
 * the store, a no to a feedback field. The current step picks the title, the body and the pair of
 * buttons, all within one overlay. Opening counts as having asked, and is tracked and stored at
 * once. Every way out from the second step closes the dialog first and does its work after that.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import {
  APP_REVIEW_PROMPT_DISMISS,
  APP_REVIEW_PROMPT_RATE,
  APP_REVIEW_PROMPT_REDIRECT,
  APP_REVIEW_PROMPT_SUBMIT_FEEDBACK,
} from '@/base/analyticsEvents';
import { openStoreRating } from '@/base/device/storeRating';
import { captureException } from '@/base/reports';
import { t } from '@/base/strings';
import { myUserActions } from '@/domain/myUser/actions';
import { appInfoActions } from '@/runtime/appInfo/actions';
import type { ButtonProps } from '@/ui/button/Button';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { TextEntryInput } from '@/ui/input/TextEntryInput';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { dialogStyles } from './dialogStyles';

const { CLICKED, CONFIRMED, VIEWED } = ANALYTICS_ACTION_EVENTS;
const FIELD_HEIGHT = 75;

/** By the names under which analytics knows the steps. */
const TITLES = {
  BeginPrompt: 'begin_prompt_title',
  RateApp: 'rate_app_title',
  SubmitFeedback: 'submit_feedback_title',
} as const;
type Step = keyof typeof TITLES;

const leadToStore = () => {
  // Confirmation is tracked only if the store has really opened. A failure is reported as a
  // warning and does not reach the user, whose dialog has closed already.
  openStoreRating().then(
    (hasOpened) => hasOpened && track(APP_REVIEW_PROMPT_REDIRECT, CONFIRMED),
    (error) => captureException(error, { level: 'warning' }),
  );
  // Runs before either handler above, since those wait for the promise. The click is therefore
  // recorded ahead of the confirmation.
  track(APP_REVIEW_PROMPT_REDIRECT, CLICKED);
};

/** Sends those who like the app to the store, and asks the others what is missing. */
export const RateAppModal = ({ navigation }: DialogRoute) => {
  const dispatch = useDispatch();
  const [step, setStep] = useState<Step>('BeginPrompt');
  const [feedback, setFeedback] = useState('');
  const close = useClosing(navigation);

  // The pause until the next question begins now, whatever the answer will be.
  useEffect(() => {
    track(APP_REVIEW_PROMPT_RATE, VIEWED);
    dispatch(appInfoActions.setLastRatingTime());
  }, [dispatch]);

  // Moves on within the same dialog without closing it. No button leads back to the first
  // question.
  const answer = (positive: boolean) => {
    setStep(positive ? 'RateApp' : 'SubmitFeedback');
    track(APP_REVIEW_PROMPT_RATE, CLICKED, { positive });
  };
  // Names the step that was left: RateApp for "not now", SubmitFeedback for a dismissed field. The
  // first step has no button that leads here.
  const dismiss = () => close(() => track(APP_REVIEW_PROMPT_DISMISS, CLICKED, { step_name: step }));
  const submit = () =>
    close(() => {
      // Sent exactly as typed, including spaces at the ends. Blank text is kept out by the
      // disabled button, not by a check here.
      dispatch(myUserActions.createUserFeedback(feedback));
      track(APP_REVIEW_PROMPT_SUBMIT_FEEDBACK, CONFIRMED);
    });

  // The secondary button comes first in each pair, and the destructuring below relies on that
  // order. The Record type makes the compiler ask for a pair whenever a step is added to TITLES.
  const buttons: Record<Step, [secondary: ButtonProps, primary: ButtonProps]> = {
    BeginPrompt: [
      { title: t('begin_prompt_negative'), textStyle: styles.twoLines, onPress: () => answer(false) },
      { title: t('yes'), onPress: () => answer(true) },
    ],
    RateApp: [
      { title: t('not_now'), onPress: dismiss },
      { title: t('sure'), onPress: () => close(leadToStore) },
    ],
    SubmitFeedback: [
      { title: t('dismiss'), onPress: dismiss },
      { title: t('submit_feedback_submit'), isDisabled: !feedback.trim(), onPress: submit },
    ],
  };
  const [secondary, primary] = buttons[step];
  const title = t(TITLES[step]);

  // The live region stays mounted while its title changes, so that screen readers announce the new
  // question. The feedback field has the same minimum and maximum height and does not expand,
  // which keeps the dialog's size steady during typing.
  return (
    <CvnOverlay aria-label={title} overlayStyle={styles.box}>
      <View aria-live="polite">
        <Text type={TextClass.p3} isBold role="heading">
          {title}
        </Text>
      </View>
      {step === 'RateApp' && (
        <Text type={TextClass.p3} style={dialogStyles.paragraph}>
          {t('rate_app_body')}
        </Text>
      )}
      {step === 'SubmitFeedback' && (
        <TextEntryInput
          aria-label={title}
          placeholder={t('submit_feedback_placeholder')}
          autoFocus
          multiline
          autoExpand={false}
          minimumHeight={FIELD_HEIGHT}
          maximumHeight={FIELD_HEIGHT}
          value={feedback}
          onChangeText={setFeedback}
          style={dialogStyles.row}
        />
      )}
      <PrimarySecondaryCTARow
        widths="even"
        secondaryProps={secondary}
        primaryProps={primary}
        style={dialogStyles.buttons}
      />
    </CvnOverlay>
  );
};

/**
 * The explicit line height is for the negative answer of the first step, the one button text here
 * that is styled for two lines.
 */
const styles = StyleSheet.create({ box: { width: '100%' }, twoLines: { lineHeight: 18 } });
