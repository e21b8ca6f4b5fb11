/*
 * Draws the foot of a feed entry: the people with a count, a button if there is a label for it,
 * and the synthesis below if the entry has one. The wording and the gradient by type come from
 * `entryRules`, fed with the entry and the user's standing. Both pressable parts call the same
 * `open`, each with its own analytics object, so they differ only in what is reported.
 */
import { StyleSheet, View } from 'react-native';
import { FEED_ITEM_INTERACTION_BUTTON, FEED_ITEM_INTERACTORS } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { AgentImageList } from '@/features/agents/AgentImageList';
import type { FeedItem } from '@/models/feedItem';
import { SYNTHESIS_TAG_MAX_SCORE } from '@/models/markup/tags';
import { QuestionSynthesis } from '@/models/synthesis';
import { colorWithAlpha } from '@/ui/colors';
import { noOutline } from '@/ui/motion/webStyles';
import { AROUND_CONTROLS } from '@/ui/press/aroundControls';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { getColor } from '@/ui/score/scoreColor';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { EntryButton } from './EntryButton';
import { buttonLabel, countLine, gradientOfType, requestedOf, type Standing } from './entryRules';

export const INTERACTION_BUTTON_HEIGHT = 22;
/**
 * Bounds both image counts, so the minimum cannot exceed the maximum: 8 requested gives a minimum
 * of 5, and 3 requested gives 3.
 */
const MAX_PHOTOS = 5;
/**
 * Opacity for the colours of the tertiary gradient; other gradients keep theirs.
 */
const FADED = 0.6;

const Synthesis = ({ text }: { text: string }) => {
  const theme = useTheme();
  // A missing score becomes NaN, which fails `>= 0` below, so the border takes the neutral colour.
  // A score of 0 is kept by `??` and gets a colour from the scale; a negative one is treated like
  // a missing one.
  const score = QuestionSynthesis.getScore({ text }) ?? Number.NaN;
  const color =
    score >= 0 ? getColor(theme, score, SYNTHESIS_TAG_MAX_SCORE) : theme.colors.primaryBackgroundInverse;
  return (
    <View style={[styles.synthesis, { borderLeftColor: color }]}>
      <Text type={TextClass.p6} isBold>
        {t('feed_item_collective_synthesis_title')}
      </Text>
      <Text type={TextClass.p4} numberOfLines={4} enableParsingData enableMarkdownParsing>
        {text}
      </Text>
    </View>
  );
};

interface Props {
  /**
   * The photos come from `members` but the length given to the list is `numSolves`, so the two
   * need not agree.
   */
  entry: FeedItem;
  standing: Standing;
  /** Opens the case, and tells analytics by which control. */
  open(object: string): void;
}

export const FeedItemFooter = ({ entry, standing, open }: Props) => {
  const { colors } = useTheme();
  // Without a label no button is drawn, and the people are then the only way from here into the
  // case.
  const label = buttonLabel(entry, standing);
  // Being done outweighs the type of the entry. The fading further down goes by the gradient's
  // name and not by `isDone`, so a type that itself maps to the tertiary gradient would be faded
  // as well.
  const gradient = standing.isDone ? 'tertiaryGradient' : gradientOfType(entry);
  return (
    <>
      <View style={styles.row}>
        <CvnPressableOpacity
          {...AROUND_CONTROLS}
          onPress={() => open(FEED_ITEM_INTERACTORS)}
          style={[styles.people, noOutline]}
        >
          <AgentImageList
            agents={entry.members}
            agentsLength={entry.numSolves}
            maxImageCount={MAX_PHOTOS}
            minImageCount={Math.min(requestedOf(entry), MAX_PHOTOS)}
          />
          <Text type={TextClass.p5} style={styles.count}>
            {countLine(entry)}
          </Text>
        </CvnPressableOpacity>
        {label && (
          <EntryButton
            label={label}
            impact={standing.impact}
            gradient={colors[gradient].map((color) =>
              gradient === 'tertiaryGradient' ? colorWithAlpha(color, FADED) : color,
            )}
            height={INTERACTION_BUTTON_HEIGHT}
            textClass={TextClass.p5}
            onPress={() => open(FEED_ITEM_INTERACTION_BUTTON)}
          />
        )}
      </View>
      {entry.synthesisText ? <Synthesis text={entry.synthesisText} /> : null}
    </>
  );
};

/**
 * The people and their count may both shrink, which React Native does not do by default, so a long
 * count line gives way to the button instead of pushing it out of the row.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacingScale[2],
    marginTop: spacingScale[1],
  },
  people: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: spacingScale[1] },
  count: { flexShrink: 1 },
  synthesis: {
    borderLeftWidth: 3,
    paddingLeft: spacingScale[2],
    marginTop: spacingScale[1],
    gap: spacingScale[0],
  },
});
