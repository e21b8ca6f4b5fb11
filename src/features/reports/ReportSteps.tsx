/*
 * Runs a report form in two stages, a choice of one reason and then a free text, and leaves the
 * sending to its caller. What is filled in, and the stage itself, live in a form kept under a key
 * for the reported thing, so a card that is closed and opened again can resume. Cancelling ends
 * that form at once, while submitting hands form.end to the caller, who decides when to call it.
 * Changes of stage, cancelling and accepted submits are tracked.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import {
  REPORT_PROMPT_EXPLAIN_STAGE,
  REPORT_PROMPT_EXPLAIN_STAGE_CANCEL,
  REPORT_PROMPT_REASON_STAGE_CANCEL,
  REPORT_PROMPT_SUBMIT,
} from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { ReportPromptReason } from '@/models/report';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import { ExplanationField } from '@/ui/input/ExplanationField';
import { useTypedText } from '@/ui/input/useFieldText';
import { useKeptForm } from '@/ui/input/useKeptForm';
import { Tickable } from '@/ui/press/Tickable';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';

/**
 * The order here is the order of the radio buttons. The texts are looked up once, as the module
 * loads, not at each render.
 */
export const REASON_ENUM_TO_TEXT_MAP = [
  { enum: ReportPromptReason.SPAM, text: t('report_prompt_spam_copy') },
  { enum: ReportPromptReason.OFFENSIVE, text: t('report_prompt_offensive_copy') },
  { enum: ReportPromptReason.HARMFUL, text: t('report_prompt_harmful_copy') },
  { enum: ReportPromptReason.NOT_A_GOOD_ANSWER, text: t('report_prompt_not_a_good_answer_copy') },
];

const { CLICKED, TRIGGERED } = ANALYTICS_ACTION_EVENTS;

interface Report {
  reason: ReportPromptReason;
  explanation: string;
  isExplaining: boolean;
}

interface Props {
  contextIsrl: AnyIsrl;
  /** Tells one reported thing from another, where that is not the context itself. */
  about?: string;
  /** Stands above the reasons. */
  header: ReactNode;
  isExplanationTitleBold?: boolean;
  /**
   * Draws the mark only; the press and the radio role belong to the Tickable around it.
   */
  renderMark(isChosen: boolean, testID: string): ReactNode;
  isSubmitting?: boolean;
  /** Gives false when it did not take the report. What was filled in is kept until `onSent` is called. */
  onSubmit(reason: ReportPromptReason, explanation: string, onSent: () => void): boolean;
  onCancel(): void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Asks for the reason of a report, then for words of the user's own. Going back keeps both. */
export const ReportSteps = ({
  contextIsrl,
  about = isrlUtils.toString(contextIsrl),
  header,
  isExplanationTitleBold,
  renderMark,
  isSubmitting,
  onSubmit,
  onCancel,
  style,
  children,
}: Props) => {
  // With the same `about`, a remounted form finds what was held before; another value has a form
  // of its own. The default is the context as a string, so two cases do not share a draft.
  const form = useKeptForm<Report>(`report ${about}`);
  // Nothing held yet means no reason, an empty text and the first stage. The null reason is what
  // disables the continue button.
  const { reason = null, explanation = '', isExplaining = false } = form.held;
  useTypedText(Boolean(explanation));

  // Sends the reason and explanation that this render read.
  const tell = (object: string, action: string = CLICKED) =>
    track(object, action, {
      context_isrl: isrlUtils.toString(contextIsrl),
      explanation,
      report_reason: reason,
    });

  const explain = () => {
    form.hold({ isExplaining: true });
    tell(REPORT_PROMPT_EXPLAIN_STAGE, TRIGGERED);
  };
  // Ends the form before telling the caller, so a cancelled report does not come back filled in.
  // Only the first stage offers this; the second has the way back instead.
  const cancel = () => {
    tell(REPORT_PROMPT_REASON_STAGE_CANCEL);
    form.end();
    onCancel();
  };
  const goBack = () => {
    tell(REPORT_PROMPT_EXPLAIN_STAGE_CANCEL);
    form.hold({ isExplaining: false });
  };
  // A refused report, such as a second press while one is under way, gives false and is not
  // tracked. form.end goes along as `onSent`, so a failed report can keep its words.
  const submit = () => {
    if (reason && onSubmit(reason, explanation, form.end)) tell(REPORT_PROMPT_SUBMIT);
  };

  return (
    <View style={style}>
      {isExplaining ? (
        <View style={styles.stage}>
          <Text type={TextClass.p3} isBold={isExplanationTitleBold}>
            {t('report_prompt_explanation_title')}
          </Text>
          <ExplanationField
            aria-label={t('report_prompt_explanation_title')}
            placeholder={t('report_prompt_explanation_input_placeholder')}
            value={explanation}
            onChangeText={(text) => form.hold({ explanation: text })}
          />
        </View>
      ) : (
        <View style={styles.stage}>
          {header}
          <View role="radiogroup" aria-label={t('report_label')}>
            {REASON_ENUM_TO_TEXT_MAP.map(({ enum: code, text }) => (
              <Tickable
                key={code}
                role="radio"
                isOn={code === reason}
                onPress={() => form.hold({ reason: code })}
                style={styles.reason}
              >
                {renderMark(
                  code === reason,
                  code === reason ? TestId.ICON_RADIO_CHECKED : TestId.ICON_RADIO_UNCHECKED,
                )}
                <Text type={TextClass.p3}>{text}</Text>
              </Tickable>
            ))}
          </View>
        </View>
      )}
      <PrimarySecondaryCTARow
        primaryProps={
          isExplaining
            ? { title: t('report_prompt_submit_report'), onPress: submit, isDisabled: isSubmitting }
            : { title: t('continue_word'), onPress: explain, isDisabled: !reason }
        }
        secondaryProps={
          isExplaining
            ? { title: t('back'), onPress: goBack, isDisabled: isSubmitting }
            : { title: t('cancel'), onPress: cancel }
        }
      />
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  stage: { gap: spacingScale[3], marginBottom: spacingScale.small },
  reason: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacingScale[3],
    paddingVertical: spacingScale[2],
  },
});
