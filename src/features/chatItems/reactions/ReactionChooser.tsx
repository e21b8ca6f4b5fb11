/*
 * Lets the user react in two stages: a bubble of quick emoji at an anchor view and, on request,
 * the full picker. The picker's module is loaded by a dynamic import when the plus button is
 * pressed, and its arrival in state swaps the bubble for the picker. Hiding the bubble otherwise
 * means cancelling, so a ref marks the times when the component hides it itself.
 */
import { HeaderHeightContext } from '@react-navigation/elements';
import { type ComponentType, type RefObject, useContext, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { ReactionItems } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { useWindowSize } from '@/ui/hooks/sizes';
import { Icon, IconType } from '@/ui/icons/Icon';
import { useKeyboardHeight } from '@/ui/keyboard/useIsKeyboardShowing';
import { showFailure } from '@/ui/overlay/failures';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { Text } from '@/ui/text/Text';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { TooltipAlignment, TooltipPosition } from '@/ui/tooltip/placement';
import { useBubble } from '@/ui/tooltip/useBubble';
import type { EmojiPickerProps } from './EmojiPicker';

const BUTTON_SIZE = 38;

const QuickReactions = ({ onChoose, onMore }: { onChoose(emoji: string): void; onMore(): void }) => {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.row}>
      {ReactionItems.map((emoji) => (
        <CvnPressableHighlight key={emoji} onPress={() => onChoose(emoji)} style={styles.button}>
          <Text>{emoji}</Text>
        </CvnPressableHighlight>
      ))}
      <CvnPressableHighlight
        aria-label={t('emoji_more')}
        onPress={onMore}
        style={[styles.button, styles.more]}
      >
        <Icon type={IconType.PLUS} iconSize={14} strokeWidth={4} />
      </CvnPressableHighlight>
    </View>
  );
};

interface Props extends EmojiPickerProps {
  anchor: RefObject<View | null>;
}

/** The bubble of quick reactions, and behind it all emoji. Drawn only while one is chosen: rows must stay light. */
export const ReactionChooser = ({ anchor, onChoose, onCancel }: Props) => {
  const styles = useStyles(getStyles);
  // Holds the module object and not the bare component, since a state setter would take a function
  // for an updater and call it.
  const [picker, setPicker] = useState<{ EmojiPicker: ComponentType<EmojiPickerProps> }>();
  const isGoingOn = useRef(false);

  // The bubble stays until the emoji have arrived.
  const showAll = () => import('./EmojiPicker').then(setPicker, () => showFailure());
  const { show, hide } = useBubble(
    anchor,
    {
      comp: <QuickReactions onChoose={onChoose} onMore={showAll} />,
      takesFocus: true,
      contentContainerStyle: styles.bubble,
    },
    {
      position: TooltipPosition.TOP | TooltipPosition.BOTTOM,
      alignment: TooltipAlignment.CENTER,
      showArrow: false,
      useOverlay: true,
      // Without this check the swap to the picker would count as a cancel, and the parent would
      // unmount the chooser before the picker could be used.
      onHide: () => isGoingOn.current || onCancel(),
      windowSize: useWindowSize(),
      keyboardHeight: useKeyboardHeight(),
      headerHeight: useContext(HeaderHeightContext) ?? 0,
    },
  );
  // The cleanup runs when the picker arrives, when show or hide changes, and on unmount. It must
  // set the flag before hiding, or onHide would cancel. If only show or hide changed, the next run
  // clears the flag and shows the bubble again; with a picker it returns early and the flag stays
  // set.
  useEffect(() => {
    if (picker) return;
    isGoingOn.current = false;
    show();
    return () => {
      isGoingOn.current = true;
      hide();
    };
  }, [picker, show, hide]);

  return picker ? <picker.EmojiPicker onChoose={onChoose} onCancel={onCancel} /> : null;
};

/**
 * The plus button takes the same room as an emoji button: 32 plus a margin of 3 on both sides is
 * 38, which is BUTTON_SIZE.
 */
const getStyles = ({ colors }: Theme) => ({
  bubble: {
    padding: spacingScale.tiny,
    paddingHorizontal: spacingScale.tiny,
    paddingVertical: spacingScale.tiny,
    borderRadius: BUTTON_SIZE,
  },
  row: { flexDirection: 'row' as const, alignItems: 'center' as const },
  button: {
    ...commonStyles.containerNoFlex,
    width: BUTTON_SIZE,
    height: BUTTON_SIZE,
    borderRadius: BUTTON_SIZE / 2,
  },
  more: { width: 32, height: 32, margin: 3, backgroundColor: colors.secondaryBackground },
});
