/*
 * Sets a plain Pressable beside the app's own pressables so that their feedback can be compared by
 * touch. The same red box and label serve them throughout, and each press goes to the action log
 * under a name that tells which one was hit.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { CvnPressable } from '@/ui/press/CvnPressable';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { CvnPressableWithoutFeedback } from '@/ui/press/CvnPressableWithoutFeedback';
import { Text } from '@/ui/text/Text';
import { action } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';

const Label = ({ text }: { text: string }) => (
  <View style={styles.label}>
    <Text>{text}</Text>
  </View>
);

/**
 * The label doubles as the logged name unless a second argument is given: 'CvnPressableOpacity
 * 0.8' is shown, but its press is logged as 'onPress CvnPressableOpacity'. Call this only while a
 * story draws, since it reads styles, which is declared further down and would throw if read
 * during load.
 */
const shared = (text: string, name = text) => ({
  onPress: action(`onPress ${name}`),
  style: styles.pressable,
  children: <Label text={text} />,
});

export const pressables: StoryGroup = {
  kind: 'CvnPressable Replacements',
  decorators: [CenterView],
  stories: {
    'Manual Pressable': () => (
      <View>
        <Pressable
          role="button"
          hitSlop={LARGE_HIT_SLOP}
          onPress={action('onPress manual pressable')}
          style={({ pressed }) => [styles.pressable, pressed && styles.pressed]}
        >
          <Label text="Pressable" />
        </Pressable>
      </View>
    ),
    'CvnPressables all': () => (
      <View>
        <CvnPressable {...shared('CvnPressable')} hitSlop={LARGE_HIT_SLOP} />
        <CvnPressableWithoutFeedback {...shared('CvnPressableWithoutFeedback')} />
        <CvnPressableOpacity
          {...shared('CvnPressableOpacity 0.8', 'CvnPressableOpacity')}
          activeOpacity={0.8}
        />
        <CvnPressableOpacity {...shared('CvnPressableOpacityDefault', 'CvnPressableOpacity default')} />
        <CvnPressableHighlight {...shared('CvnPressableHightlight')} underlayColor="blue" />
      </View>
    ),
  },
};

/**
 * The pressed opacity of 0.8 equals the activeOpacity given to one CvnPressableOpacity, so those
 * two can be compared directly.
 */
const styles = StyleSheet.create({
  pressable: { marginVertical: 30, borderRadius: 10, backgroundColor: 'red' },
  pressed: { opacity: 0.8 },
  label: { marginHorizontal: 12, marginVertical: 8 },
});
