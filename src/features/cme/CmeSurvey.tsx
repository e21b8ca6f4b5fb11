/*
 * Draws the survey as three boxes that can be ticked together and one radio button that excludes
 * them. It holds no state: a press works out a whole new set of answers through toggleAnswer and
 * hands it to onChange, and the ticks change when the caller passes that set back in. An empty
 * survey is possible here; CmePrompt is what refuses to go on with one.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { CmeAnswers } from '@/domain/cme/actions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { Tickable } from '@/ui/press/Tickable';
import { TestId } from '@/ui/testId';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { CvnCheckBox } from '@/ui/widgets/CvnCheckBox';
import { Divider, DividerType } from '@/ui/widgets/Divider';

/**
 * The const assertion keeps the keys as literal types, so they can index the answers and be passed
 * to toggleAnswer without a cast.
 */
const YES_ROWS = [
  ['improvedReasoning', 'cme_survey_option_1'],
  ['improvedAwareness', 'cme_survey_option_2'],
  ['improvedApproach', 'cme_survey_option_3'],
] as const;

/**
 * Clears the three "Yes" answers when "No" is pressed. From the first answers, "No" gives three
 * times false and noImprovement true; improvedApproach pressed next is then true alone. "No"
 * pressed twice in a row leaves all four false.
 */
const NO_YES = { improvedReasoning: false, improvedAwareness: false, improvedApproach: false };
/**
 * The "Yes" answers start out ticked, so the survey counts as answered before the first press.
 */
export const FIRST_ANSWERS: CmeAnswers = {
  improvedReasoning: true,
  improvedAwareness: true,
  improvedApproach: true,
  noImprovement: false,
};

/** "No" and any "Yes" rule each other out. */
const toggleAnswer = (answers: CmeAnswers, pressed: keyof CmeAnswers): CmeAnswers =>
  pressed === 'noImprovement'
    ? { ...NO_YES, noImprovement: !answers.noImprovement }
    : { ...answers, [pressed]: !answers[pressed], noImprovement: false };

export const CmeSurvey = ({
  answers,
  onChange,
}: {
  answers: CmeAnswers;
  /**
   * Receives the complete set, not just the answer that changed.
   */
  onChange(answers: CmeAnswers): void;
}) => {
  const styles = useStyles(getStyles);
  const { blue, gray, line } = useTheme().colors;
  const isNo = answers.noImprovement;
  // One element used on both sides of the "or"; as each copy has flex 1, they share the free width
  // equally and keep the word in the middle.
  const rule = <Divider type={DividerType.Horizontal} color={line} style={styles.rest} />;
  return (
    <View role="group" aria-label={t('cme_survey_title')} style={styles.survey}>
      <Text type={TextClass.p4} isBold>
        {t('cme_survey_title')}
      </Text>
      {YES_ROWS.map(([answer, text]) => (
        <Tickable
          key={answer}
          testID={t(text)}
          isOn={answers[answer]}
          onPress={() => onChange(toggleAnswer(answers, answer))}
          style={styles.row}
        >
          <CvnCheckBox isOn={answers[answer]} />
          <Text type={TextClass.p4} style={styles.rest}>{`${t(text)}.`}</Text>
        </Tickable>
      ))}
      <View style={styles.row}>
        {rule}
        <Text type={TextClass.p6}>{t('or').toUpperCase()}</Text>
        {rule}
      </View>
      <Tickable
        role="radio"
        isOn={isNo}
        onPress={() => onChange(toggleAnswer(answers, 'noImprovement'))}
        style={styles.row}
      >
        <Icon
          type={IconType.CIRCLE}
          color={isNo ? blue : gray}
          fill={isNo ? blue : 'none'}
          testID={isNo ? TestId.ICON_RADIO_CHECKED : TestId.ICON_RADIO_UNCHECKED}
        />
        <Text type={TextClass.p4} style={styles.rest}>{`${t('cme_survey_option_4')}.`}</Text>
      </Tickable>
    </View>
  );
};

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    survey: {
      gap: spacingScale[2],
      paddingLeft: spacingScale[3],
      borderLeftWidth: 2,
      borderLeftColor: colors.line,
    },
    row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
    rest: { flex: 1 },
  });
