/*
 * Lays out impact values and scores so that their variants can be compared side by side. The
 * arrays at the top are crossed with the components inside the stories: every text class draws the
 * same value, and every score type gets a row of the same four scores. Nothing here holds state.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { ImpactValue, NEGATIVE_TYPE } from '@/ui/impact/ImpactValue';
import { ScoreComponent, ScoreType } from '@/ui/score/ScoreComponent';
import { TextClass } from '@/ui/text/textClasses';
import { THEMES } from '@/ui/theme/themes';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';

/**
 * Read from the light theme once at load, so the gradient does not follow a change of theme.
 */
const { impactGradient } = THEMES.light.colors;
const classes = [TextClass.h4, TextClass.p2, TextClass.p3, TextClass.p5];
/**
 * Each number is also the React key within its row, so a repeated score would give two siblings
 * one key. The last equals the maxScore of 10.
 */
const scores = [0.4, 4.5, 7, 10];

export const numbers: StoryGroup = {
  kind: 'Impact and scores',
  decorators: [CenterView],
  stories: {
    ImpactValue: () => (
      <View style={styles.column}>
        {classes.map((textClass) => (
          <ImpactValue key={textClass} val={1234.5} textClass={textClass} />
        ))}
        <ImpactValue val={1250} isBold textColor={impactGradient} />
        <ImpactValue val={-3} />
        <ImpactValue val={-1234567} negativeType={NEGATIVE_TYPE.BRACKETS} />
      </View>
    ),
    'All score types': () => (
      <View style={styles.column}>
        {[ScoreType.NUMBER_ONLY, ScoreType.SVG, ScoreType.ANIMATION, ScoreType.LABEL_AND_PILL].map((type) => (
          <View key={type} style={styles.row}>
            {scores.map((value) => (
              <ScoreComponent key={value} scoreType={type} score={value} maxScore={10} label="Score" />
            ))}
          </View>
        ))}
      </View>
    ),
  },
};

const styles = StyleSheet.create({
  column: { gap: spacingScale.standard, padding: spacingScale[2] },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacingScale[3] },
});
