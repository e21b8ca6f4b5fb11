/*
 * Previews a case's teaching points in a card and leads to the screen that has the full list. The
 * same handler and the same words serve the press on the card and the link in it.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { t } from '@/base/strings';
import type { Rationale } from '@/models/rationale';
import { activeNavigationService } from '@/navigation/service';
import { teachingPointsWord } from './countText';
import { InfoCard, LoadingBarsCard } from './InfoCard';
import { TeachingPointRow } from './TeachingPointRow';

export interface TeachingPointCardOptions {
  showSeeMore?: boolean;
  maxTeachingPoints?: number;
}

interface Props extends TeachingPointCardOptions {
  /** Absent while they are on their way. */
  teachingPoints?: Rationale[];
  style?: StyleProp<ViewStyle>;
}

/** The first lines of the first points; a press shows all of them in full. */
export const TeachingPointCard = ({
  teachingPoints,
  showSeeMore = true,
  maxTeachingPoints = 3,
  style,
}: Props) => {
  // Has to come before the count: a missing list means bars, while an empty one means no card at
  // all.
  if (!teachingPoints) return <LoadingBarsCard style={style} />;
  const count = teachingPoints.length;
  if (count === 0) return null;

  const open = () => activeNavigationService.navigate('TeachingPointsScreen', { teachingPoints });
  // Counts the whole list, not the rows shown: with 5 points and a maximum of 3, three rows appear
  // above "view_all 5" and the plural word. A single point gets "view" and the singular, without a
  // number.
  const text = `${count > 1 ? `${t('view_all')} ${count}` : t('view')} ${teachingPointsWord(count)}`;
  return (
    <InfoCard
      onTopTabPress={open}
      topTabLabel={text}
      onSeeMorePress={open}
      showSeeMore={showSeeMore}
      seeMoreText={text}
      style={style}
    >
      {teachingPoints.slice(0, maxTeachingPoints).map((point) => (
        <TeachingPointRow key={point.id} teachingPoint={point} isPreview />
      ))}
    </InfoCard>
  );
};
