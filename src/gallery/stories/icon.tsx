/*
 * Draws one icon in three sizes, the same icon as a clickable one, and a wrapped sheet of nearly
 * all icon types. The sheet is built from the IconType values themselves, so a newly added type
 * appears in it unless it is put on the list of exceptions.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { Icon, IconType, SIZES } from '@/ui/icons/Icon';
import { action } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import type { StoryGroup } from '../kit/story';

/**
 * Sets the order in which sizes are stacked; the sizes double as React keys and must stay
 * distinct.
 */
const sizes = [SIZES.SMALL, SIZES.MEDIUM, SIZES.LARGE];

/** They have drawings of their own elsewhere. */
const leftOut: readonly IconType[] = [
  IconType.AddReaction,
  IconType.Heart,
  IconType.MoreInformation,
  IconType.Star,
  IconType.CERTIFICATE,
  IconType.CHROME,
  IconType.COMMENT,
  IconType.FLAG,
  IconType.SAFARI,
];

/**
 * A plain function, not a component: stories call it with a type and return its elements.
 */
const inAllSizes = (type: IconType) => (
  <View>
    {sizes.map((size) => (
      <Icon key={size} type={type} size={size} />
    ))}
  </View>
);

/**
 * In the clickable story the size in lower case names both the label and the reported action, so
 * the three presses can be told apart.
 */
export const icon: StoryGroup = {
  kind: 'Icon',
  decorators: [CenterView],
  stories: {
    Check: () => inAllSizes(IconType.CHECK),
    'Check (clickable)': () => (
      <View>
        {sizes.map((size) => (
          <Icon
            key={size}
            type={IconType.CHECK}
            size={size}
            aria-label={size.toLowerCase()}
            onPress={action(`clicked-${size.toLowerCase()}-check`)}
          />
        ))}
      </View>
    ),
    'CVn Symbol': () => inAllSizes(IconType.CVN_SYMBOL),
    'All ventrix Icons': () => (
      <ScrollView tabIndex={0} contentContainerStyle={styles.all}>
        {Object.values(IconType)
          .filter((type) => !leftOut.includes(type))
          .map((type) => (
            <Icon key={type} type={type} size={SIZES.LARGE} />
          ))}
      </ScrollView>
    ),
  },
};

/**
 * Placed on the content container, because the scroll view's own style would not lay out its
 * children.
 */
const styles = StyleSheet.create({
  all: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8, padding: 8 },
});
