/*
 * Puts a `TagList` and any children into one horizontal strip, so that they scroll together. The
 * list is keyed by `showsHidden`: when that flips, React mounts a new list, and state held by the
 * old one, such as tags opened by hand, cannot linger.
 */
import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { TagList } from '@/features/tags/TagList';
import type { Tag } from '@/models/tag';
import { useScrollStop } from '@/ui/hooks/useScrollStop';
import { AROUND_CONTROLS } from '@/ui/press/aroundControls';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';

interface Props {
  tags: readonly Tag[];
  /** Tags that might give the answer away show at once. */
  showsHidden: boolean;
  /**
   * Picks the p7 text class and tighter padding. Otherwise the text class is left to `TagList`.
   */
  isSmall?: boolean;
  onPressTag?(): void;
  /**
   * Comes after the strip's own style, so it wins where both set the same property.
   */
  style?: StyleProp<ViewStyle>;
  /** Behind the tags. */
  children?: ReactNode;
}

/** The tags of a case, in one line that scrolls sideways. */
export const EntryTags = ({ tags, showsHidden, isSmall, onPressTag, style, children }: Props) => {
  const styles = useStyles(getStyles);
  // Spread first on the scroll view, so the props written out after it win on a clash.
  const scrollStop = useScrollStop('width');
  return (
    <ScrollView
      {...scrollStop}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={[styles.strip, style]}
      contentContainerStyle={styles.content}
    >
      <TagList
        key={`${showsHidden}`}
        tags={tags}
        overrideDefaultHide={showsHidden}
        textClass={isSmall ? TextClass.p7 : undefined}
        onPressTag={onPressTag}
        tagPressableProps={AROUND_CONTROLS}
        innerContainerStyle={styles.line}
        tagStyle={[styles.tag, isSmall && styles.small]}
      />
      {children}
    </ScrollView>
  );
};

/**
 * A scroll view grows into spare room by default, which `flexGrow: 0` prevents, and `nowrap` keeps
 * the tags in one line. `as const` is needed because a plain object would widen these values to
 * `string`, which the style types refuse.
 */
const getStyles = ({ colors }: Theme) => ({
  strip: { flexGrow: 0, flexShrink: 1 },
  content: { alignItems: 'center' as const },
  line: { flexWrap: 'nowrap' as const },
  tag: { borderWidth: 0.5, borderColor: colors.primaryText, borderRadius: BORDER_RADIUS_MAX },
  small: { paddingVertical: spacingScale[0], paddingHorizontal: spacingScale[2] },
});
