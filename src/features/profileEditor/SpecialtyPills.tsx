/*
 * Draws chosen and offered specialties as pills in a single `TagList`. The chosen ones come first
 * and carry a `spotlight` mark, which selects the second set of styles and handlers. An offered
 * pill is pressed as a whole to choose it, a chosen one is dropped by the button inside it. No
 * choice is stored here: presses go to the parent, which passes new arrays back.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { TagList } from '@/features/tags/TagList';
import type { Specialty } from '@/models/tag';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { IconType } from '@/ui/icons/Icon';
import type { CvnPressableProps } from '@/ui/press/CvnPressable';
import { CvnPressableWithoutFeedback } from '@/ui/press/CvnPressableWithoutFeedback';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';

interface Props {
  chosen: readonly Specialty[];
  offered: readonly Specialty[];
  /**
   * Blocks choosing and dropping alike.
   */
  disabled: boolean;
  onChoose(specialty: Specialty): void;
  onDrop(specialty: Specialty): void;
}

/** The pill around it takes the press; a second button in it would keep presses from the first. */
const PlusSign = ({ style, children }: CvnPressableProps) => (
  <View style={[style, styles.sign]}>{children}</View>
);

/**
 * Puts the word for removing before the name, as in "Remove Heart", so that the buttons of several
 * pills can be told apart by their labels.
 */
const RemoveButton = ({ 'aria-label': name, ...props }: CvnPressableProps) => (
  <CvnPressableWithoutFeedback {...props} aria-label={`${t('remove')} ${name}`} />
);

/** The chosen specialties, and behind them those to choose from. */
export const SpecialtyPills = ({ chosen, offered, disabled, onChoose, onDrop }: Props) => {
  const { primaryText, placeholder } = useTheme().colors;
  const themed = useStyles(themedStyles);
  // The mark is put on copies, so the parent's objects stay unchanged; `onDrop` should therefore
  // not be expected to return the very object from `chosen`. The two lists are joined as they are,
  // without a check for a specialty that is in both.
  const tags = useMemo(
    () => [...chosen.map((specialty) => ({ ...specialty, spotlight: true })), ...offered],
    [chosen, offered],
  );
  // The chosen pill itself is disabled for good, as pressing it has no meaning, while its remove
  // button follows `disabled`. The larger hit slop makes up for an icon of size 8.
  return (
    <TagList
      tags={tags}
      overrideDefaultHide
      textClass={TextClass.p4}
      textBoldness={TEXT_BOLDNESS.REGULAR}
      tagStyle={themed.offered}
      tagTextStyle={themed.offeredText}
      tagPressableProps={{ disabled }}
      onPressTag={({ tag }) => onChoose(tag)}
      tagRightIconProps={{ type: IconType.PLUS, iconSize: 10, color: placeholder, strokeWidth: 2 }}
      TagRightIconPressable={PlusSign}
      tagSpotlightStyle={themed.chosen}
      tagSpotlightTextStyle={themed.chosenText}
      tagSpotlightPressableProps={{ disabled: true }}
      tagSpotlightRightIconProps={{ type: IconType.CLOSE, iconSize: 8, color: primaryText }}
      TagSpotlightRightIconPressable={RemoveButton}
      tagSpotlightRightIconPressableProps={{ disabled, hitSlop: LARGE_HIT_SLOP }}
      onPressTagSpotlightRightIcon={({ tag }) => onDrop(tag)}
    />
  );
};

const styles = StyleSheet.create({ sign: { pointerEvents: 'none' } });

/**
 * Defined outside the component, so `useStyles` gets the same function at each render. The colours
 * come from the theme that is passed in.
 */
const themedStyles = ({ colors }: Theme) => ({
  offered: {
    borderWidth: 0.5,
    borderStyle: 'dashed' as const,
    borderColor: colors.placeholder,
    borderRadius: BORDER_RADIUS_MAX,
  },
  offeredText: { textTransform: 'none' as const, color: colors.placeholder },
  // As high as the others, though chosen tags are smaller elsewhere.
  chosen: {
    paddingHorizontal: spacingScale[2],
    paddingVertical: spacingScale[1],
    borderStyle: 'solid' as const,
    borderColor: colors.primaryText,
    backgroundColor: 'transparent',
  },
  chosenText: { color: colors.primaryText },
});
