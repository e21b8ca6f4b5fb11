/*
 * Draws a note entry and calls itself for the entries below it, one level deeper each time. The
 * top level carries the numbering, bold type, background, filter and slide; nested entries get
 * only what they need to be selected and to open their files. Text comes first, then the children,
 * then the entry's own files.
 */
import { type StyleProp, StyleSheet, type ViewProps, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { unescape as unescapeText } from '@/base/text';
import type { SlateNode } from '@/models/note';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { AnimatedEntityContainer, type AnimationType } from './AnimatedEntityContainer';
import { MediaContainerView, type OnNoteMediaPress } from './MediaContainerView';

interface Props {
  entity: SlateNode;
  /** Its position in its own list. */
  index: number;
  depth?: number;
  isEmbedded?: boolean;
  isPreview?: boolean;
  isInsightCase?: boolean;
  selectable?: boolean;
  /**
   * Applies to the top level only; null or undefined shows every entry, an empty list none, and a
   * preview ignores it.
   */
  nodeIdsToShow?: readonly string[] | null;
  shouldAnimate?: boolean;
  animationType?: AnimationType;
  onMediaPress?: OnNoteMediaPress;
  onLayout?: ViewProps['onLayout'];
  /** When absent, findings are bold unless they are those of an insight case. */
  boldTopParent?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * Deeper entries stop moving to the right: one at depth 6 is indented like one at depth 4.
 */
const MAX_INDENTS = 4;

/**
 * The third entry at the top, index 2, gets "3.  "; any nested entry gets a dash, whatever its
 * index. Embedded notes and insight cases have no numbers.
 */
const prefixOf = ({ index, depth, isEmbedded, isInsightCase }: Props) => {
  if (depth) return '-  ';
  return isEmbedded || isInsightCase ? '' : `${index + 1}.  `;
};

/** One entry of a note, with the entries under it and its files. */
export const EntityView = (props: Props) => {
  const { entity, depth = 0, isInsightCase, selectable, nodeIdsToShow, onMediaPress } = props;
  const { primaryBackground } = useTheme().colors;
  const isTop = depth === 0;
  // The list is not handed on to the children, so an entry that passes keeps everything under it.
  if (isTop && !props.isPreview && nodeIdsToShow && !nodeIdsToShow.includes(entity.id ?? '')) return null;

  // An entry with children but no text still gets its line, so that its number or dash stands
  // above them. One with only files gets none.
  const hasText = Boolean(entity.text) || entity.nodes.length > 0;
  return (
    <AnimatedEntityContainer
      shouldAnimate={isTop && Boolean(props.shouldAnimate)}
      animationType={props.animationType}
      onLayout={props.onLayout}
      style={isTop ? [styles.finding, { backgroundColor: primaryBackground }, props.style] : styles.detail}
    >
      {hasText && (
        <Text
          type={TextClass.p3}
          enableParsingData
          selectable={selectable}
          isBold={isTop && (props.boldTopParent ?? !isInsightCase)}
          style={{ marginLeft: spacingScale.small * Math.min(depth, MAX_INDENTS) }}
        >
          {prefixOf(props) + unescapeText(entity.text)}
        </Text>
      )}
      {entity.nodes.map((child, index) => (
        <EntityView
          key={child.id ?? index}
          entity={child}
          index={index}
          depth={depth + 1}
          {...{ selectable, onMediaPress }}
        />
      ))}
      {entity.media.length > 0 && (
        <MediaContainerView
          media={entity.media}
          onMediaPress={onMediaPress}
          mediaItemWrapperStyle={!hasText && styles.alone}
        />
      )}
    </AnimatedEntityContainer>
  );
};

/**
 * `alone` takes away the gap above the files when no text precedes them; it works because the tile
 * applies the wrapper style last.
 */
const styles = StyleSheet.create({
  finding: { paddingVertical: spacingScale.small, paddingHorizontal: spacingScale.standard },
  detail: { marginTop: spacingScale[0] },
  alone: { marginTop: 0 },
});
