/*
 * Draws a note's tree by walking it recursively: a title node becomes the header, and findings and
 * list items become entity views. `useRevealing` joins in at two points of each entity: it gives
 * the direction of its animation and is told its layout once that is known. Title props are passed
 * through to the header, and what is left over goes to the outer view.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { settingSelectors } from '@/domain/access/settings';
import { openMediaViewer } from '@/features/media/openMediaViewer';
import { type NodeTree, NodeType } from '@/models/note';
import type { AppState } from '@/runtime/store/state';
import { EntityView } from './EntityView';
import type { OnNoteMediaPress } from './MediaContainerView';
import { TitleView, type TitleViewProps } from './TitleView';
import { type Revealing, useRevealing } from './useRevealing';

/**
 * `titleItem` is left out because it comes from the slate, and the title's `style` because here
 * `style` belongs to the outer view.
 */
export interface SlateRendererProps
  extends Omit<TitleViewProps, 'titleItem' | 'style'>,
    Revealing,
    ViewProps {
  /**
   * Null or absent draws nothing at all.
   */
  slateValue?: NodeTree | null;
  hideTitle?: boolean;
  /** Inside another view: findings have no numbers. */
  isEmbedded?: boolean;
  selectable?: boolean;
  /** In place of opening the viewer. */
  onMediaPress?: OnNoteMediaPress;
  boldEntityTopParent?: boolean;
  /**
   * Goes to the findings after the first, and to the first as well when embedded.
   */
  entityViewStyle?: StyleProp<ViewStyle>;
  /**
   * For the first finding this stands in place of the usual gap above.
   */
  entityViewFirstStyle?: StyleProp<ViewStyle>;
  /**
   * Added to the first finding unless `hideTitle` is set, whether or not the slate holds a title.
   */
  entityViewFirstWithTitleStyle?: StyleProp<ViewStyle>;
}

/**
 * A medium without `src` becomes an empty string instead of being dropped, so `selectedIndex`
 * still points at the medium that was pressed.
 */
const showInViewer: OnNoteMediaPress = (media, selectedIndex) =>
  openMediaViewer({
    mediaUrls: media.map(({ src }) => src ?? ''),
    showImageModalDeleteButton: false,
    selectedIndex,
  });

/** A note to read: its title header, and its findings as far as they are revealed. */
export const SlateRenderer = ({
  slateValue,
  contextIsrl,
  itemHash,
  creator,
  isCreatorMe,
  showCreatorAsAnonymous,
  hideCreator,
  showGiftButton,
  showShareButton = true,
  showMenuButton,
  onGiftButtonPress,
  onMenuButtonPress,
  hideTitle,
  isEmbedded,
  isPreview,
  selectable = true,
  nodeIdsToShow,
  shouldAnimate = false,
  shouldScroll,
  scrollTo,
  onMediaPress = showInViewer,
  boldEntityTopParent,
  entityViewStyle,
  entityViewFirstStyle,
  entityViewFirstWithTitleStyle,
  style,
  ...rest
}: SlateRendererProps) => {
  const isInsightCase = useSelector((state: AppState) =>
    Boolean(settingSelectors.isInsightCase(state, { contextIsrl })),
  );
  const { directionAt, onLaidOut } = useRevealing({ nodeIdsToShow, shouldScroll, scrollTo });
  // This has to stay below the hooks, which must run in the same order on each draw.
  if (!slateValue) return null;

  // Later entries win over earlier ones, and false entries are ignored. With a title shown, index
  // 0 gets its first style, then the gap, then the style for a first finding under a title.
  const styleAt = (index: number) => [
    isEmbedded && entityViewStyle,
    index === 0 ? entityViewFirstStyle : [styles.apart, entityViewStyle],
    index === 0 && !hideTitle && [styles.apart, entityViewFirstWithTitleStyle],
  ];

  // `map` passes the position within the innermost list, so counting starts again in a nested
  // list. In [title, [a, b, c]] the title has index 0 and so has 'a', which is therefore drawn as
  // "1.".
  const draw = (node: NodeTree, index: number): ReactNode => {
    if (Array.isArray(node)) return node.map(draw);
    // With `hideTitle` a title node falls through to the type test below, which returns null for
    // it.
    if (node.type === NodeType.title && !hideTitle) {
      return (
        <TitleView
          key={`title-${index}`}
          titleItem={node}
          style={styles.title}
          {...{ contextIsrl, itemHash, isPreview, shouldAnimate }}
          {...{ creator, isCreatorMe, showCreatorAsAnonymous, hideCreator }}
          {...{ showGiftButton, showShareButton, showMenuButton, onGiftButtonPress, onMenuButtonPress }}
        />
      );
    }
    if (node.type !== NodeType.entity && node.type !== NodeType.li) return null;
    return (
      <EntityView
        key={node.id ?? index}
        entity={node}
        index={index}
        animationType={directionAt(index)}
        onLayout={({ nativeEvent }) => onLaidOut(node.id, index, nativeEvent.layout)}
        boldTopParent={boldEntityTopParent}
        style={styleAt(index)}
        {...{ isEmbedded, isPreview, isInsightCase, selectable, nodeIdsToShow, shouldAnimate, onMediaPress }}
      />
    );
  };

  // The caller's `style` comes last, so it can override the clipping.
  return (
    <View {...rest} style={[shouldAnimate && styles.clipping, style]}>
      {draw(slateValue, 0)}
    </View>
  );
};

const styles = StyleSheet.create({
  // What is still on its way in would give the page scroll bars.
  clipping: { overflow: 'hidden' },
  title: { marginBottom: spacingScale[2] },
  apart: { marginTop: spacingScale[1] },
});
