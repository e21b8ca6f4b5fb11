import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { RATING_ENUM } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import type { Rating } from '@/models/rating';
import { colorWithAlpha } from '@/ui/colors';
import { Tickable } from '@/ui/press/Tickable';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { cardStyle } from './sectionStyles';

interface Props {
  /** These three in one order. */
  ratingTitles: readonly string[];
  ratingColors: readonly string[];
  ratingEnums: readonly RATING_ENUM[];
  existingRating?: Rating | null;
  /** With `takeBack` the choice goes back to the rating that holds, unless another one was chosen meanwhile. */
  onRatingSelected(code: RATING_ENUM, takeBack: () => void): void;
  disableVoting?: boolean;
  'aria-label'?: string;
  style?: StyleProp<ViewStyle>;
}

/** A scale to choose from. Once it shows a choice only a press moves it, not the service's late answer. */
export const RatingComponent = ({
  ratingTitles,
  ratingColors,
  ratingEnums,
  existingRating,
  onRatingSelected,
  disableVoting,
  style,
  'aria-label': label,
}: Props) => {
  const styles = useStyles(createStyles);
  const { red, white, black } = useTheme().colors;
  const [chosen, setChosen] = useState(existingRating?.enum);
  if (!chosen && existingRating?.enum) setChosen(existingRating.enum);

  return (
    <View role="radiogroup" aria-label={label} style={[styles.row, style]}>
      {ratingEnums.map((code, at) => (
        <Tickable
          key={code}
          role="radio"
          isFinal
          isOn={code === chosen}
          disabled={disableVoting}
          onPress={() => {
            setChosen(code);
            onRatingSelected(code, () => setChosen((now) => (now === code ? undefined : now)));
          }}
          style={[
            styles.cell,
            at < ratingEnums.length - 1 && styles.divided,
            code === chosen && { backgroundColor: ratingColors[at] },
          ]}
        >
          <Text
            type={TextClass.p5}
            isBold={code === chosen}
            style={code === chosen && { color: ratingColors[at] === red ? white : black }}
          >
            {ratingTitles[at]}
          </Text>
        </Tickable>
      ))}
    </View>
  );
};

const createStyles = (theme: Theme) =>
  ({
    row: { ...cardStyle(theme), padding: 0, flexDirection: 'row', overflow: 'hidden' },
    // The row would cut off a focus ring that stood outside.
    cell: { flex: 1, alignItems: 'center', paddingVertical: spacingScale.small, outlineOffset: -3 },
    divided: { borderRightWidth: 1, borderRightColor: colorWithAlpha(theme.colors.line, 0.6) },
  }) as const;
