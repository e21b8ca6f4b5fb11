/*
 * Lays out the full list of teaching points in a reading column, under a heading that says how
 * many there are. The rows are the same as in the preview card, but without isPreview they show
 * their whole text.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import type { Rationale } from '@/models/rationale';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { ReadingColumn } from '../ReadingPage';
import { teachingPointsWord } from './countText';
import { TeachingPointRow } from './TeachingPointRow';

interface TitleProps {
  title: string;
  subtitle?: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * The caller's style comes after the gap and can override it. An absent subtitle leaves no empty
 * line.
 */
const TitleSubtitleView = ({ title, subtitle, style }: TitleProps) => (
  <View style={[{ gap: spacingScale.tiny }, style]}>
    <Text role="heading" aria-level={1} type={TextClass.h5} isBold>
      {title}
    </Text>
    {subtitle ? <Text type={TextClass.p4}>{subtitle}</Text> : null}
  </View>
);

export const TeachingPoints = ({ teachingPoints }: { teachingPoints: readonly Rationale[] }) => {
  // Goes into the subtitle twice, as the number and to choose the word: 3 gives "3", the plural
  // and the closing phrase.
  const count = teachingPoints.length;
  return (
    <ReadingColumn>
      <TitleSubtitleView
        title={t('case_teaching_points')}
        subtitle={`${count} ${teachingPointsWord(count)} ${t('case_this_message')}`}
      />
      {teachingPoints.map((point) => (
        <TeachingPointRow key={point.id} teachingPoint={point} />
      ))}
    </ReadingColumn>
  );
};
