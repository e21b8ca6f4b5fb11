/*
 * Lets an item be swiped aside to answer it. A short row of round buttons lies behind the item,
 * and a swipe carried through answers without a press on any of them. The choice of buttons and
 * the gap between them are settled once and used both for drawing and for the width the row opens
 * to, so the two agree. Each way of answering ends in the same report to the caller.
 */
import type { ReactNode, RefObject } from 'react';
import { type PanResponderGestureState, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { EXTRA_LARGE_HIT_SLOP, getFullWindowWidth } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { SwipeActionRow, type SwipeActionRowHandle } from '@/ui/list/SwipeActionRow';
import { CvnPressableHighlight } from '@/ui/press/CvnPressableHighlight';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import type { Report } from './contentProps';
import { ChatItemInteractionType } from './interactions';
import { MIN_CHAT_ITEM_WIDTH } from './sizes';

const BUTTON_SIZE = 32;
const EDGE = spacingScale.small;

/**
 * The order counts: SwipeToReply drops the first entry where answering within the thread isn't
 * possible, so the nested reply must stay last.
 */
const BUTTONS = [
  {
    type: ChatItemInteractionType.REPLY_AUTO,
    label: t('reply'),
    icon: { type: IconType.REPLY, iconSize: 14, strokeWidth: 1.5 },
  },
  {
    type: ChatItemInteractionType.REPLY_NESTED,
    label: t('chat_nested_reply'),
    icon: { type: IconType.REPLY_NESTED, iconSize: 11 },
  },
];

interface ButtonsProps {
  buttons: typeof BUTTONS;
  /**
   * Also sets the reach of a press: with a gap of 12, each button takes 6 to either side and the
   * areas meet without overlapping.
   */
  gap: number;
  report: Report;
}

const Buttons = ({ buttons, gap, report }: ButtonsProps) => {
  const { grayDarker } = useTheme().colors;
  const styles = useStyles(getStyles);
  // Each reaches only half the way to its neighbour, or a press on one would hit the other.
  const hitSlop = { ...EXTRA_LARGE_HIT_SLOP, left: gap / 2, right: gap / 2 };
  return (
    <View style={[styles.buttons, { gap }]}>
      {buttons.map(({ type, label, icon }) => (
        <CvnPressableHighlight
          key={type}
          aria-label={label}
          hitSlop={hitSlop}
          onPress={() => report(type)}
          style={styles.button}
        >
          <Icon {...icon} color={grayDarker} />
        </CvnPressableHighlight>
      ))}
    </View>
  );
};

/** The left edge belongs to the gesture that goes back, and at the right there is no room to swipe. */
const startsInReach = ({ gesture: { moveX } }: { gesture: PanResponderGestureState }) =>
  moveX > EDGE && moveX < getFullWindowWidth() - EDGE - MIN_CHAT_ITEM_WIDTH / 2;

interface Props {
  /** Only the last item of a thread can be answered within the thread. */
  isLastOfThread?: boolean;
  isTight?: boolean;
  report: Report;
  rowRef: RefObject<SwipeActionRowHandle | null>;
  /**
   * Turns off the swipe; the children are drawn all the same.
   */
  disabled: boolean;
  onSwipeStart?(): void;
  children: ReactNode;
}

export const SwipeToReply = ({
  rowRef,
  disabled,
  onSwipeStart,
  report,
  children,
  isLastOfThread,
  isTight,
}: Props) => {
  // The last item of a thread gets both buttons, any other only the nested reply. A missing
  // isLastOfThread counts as false.
  const buttons = BUTTONS.slice(isLastOfThread ? 0 : 1);
  const gap = isTight ? spacingScale[2] : spacingScale[3];
  // For the buttons only: closes the row before the answer is reported, so that it doesn't stay
  // open behind the reply.
  const reply: Report = (type) => {
    rowRef.current?.cancel();
    report(type);
  };
  // The width counts one gap for each button: two buttons of 32 with a gap of 12 make 88. A swipe
  // carried through reports REPLY_AUTO directly, whichever buttons are shown.
  return (
    <SwipeActionRow
      ref={rowRef}
      disabled={disabled}
      swipeRightActionViews={<Buttons buttons={buttons} gap={gap} report={reply} />}
      actionsWidth={buttons.length * (BUTTON_SIZE + gap)}
      shouldHandle={startsInReach}
      onSwipeStart={onSwipeStart}
      onSwipeResolveTriggered={() => report(ChatItemInteractionType.REPLY_AUTO)}
    >
      {children}
    </SwipeActionRow>
  );
};

/**
 * The size is the same constant that goes into actionsWidth, and half of it as radius makes the
 * button a circle.
 */
const getStyles = ({ colors }: Theme) => ({
  buttons: { flexDirection: 'row' as const },
  button: {
    ...commonStyles.containerNoFlex,
    width: BUTTON_SIZE,
    height: BUTTON_SIZE,
    borderRadius: BUTTON_SIZE / 2,
    backgroundColor: colors.divider,
  },
});
