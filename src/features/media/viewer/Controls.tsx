/*
 * Draws the viewer's bars, page counter and arrows over the pages, and fades them when nothing
 * calls for them. The parent asks for them through areShown, while hover and focus are state kept
 * here; one of the three is enough. That single result sets both the opacity and whether the bars
 * and arrows take touches. Nothing is unmounted by the fading, so a button can still receive the
 * focus. Presses go up through the handlers, and the index comes back down as a prop.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { colorWithAlpha } from '@/ui/colors';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { useInsets } from '@/ui/hooks/useInsets';
import { Icon, type IconProps, IconType } from '@/ui/icons/Icon';
import { isTouched } from '@/ui/keyboard/isTouched';
import { Fade } from '@/ui/motion/Fade';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TEXT_BOLDNESS, TextClass } from '@/ui/text/textClasses';
import { commonStyles } from '@/ui/theme/commonStyles';
import { gradientStyle } from '@/ui/theme/gradient';
import { useTheme } from '@/ui/theme/useTheme';
import type { MediaViewerParams } from '../openMediaViewer';
import { BAR_HEIGHT } from './contentProps';

const FADE_TIME = 300;
/**
 * Half of it, 18, is both the radius of the disc and the shift that centres the arrows on the
 * middle of the screen.
 */
const BUTTON_SIZE = 36;

/**
 * The template picks renderHeaderLeft, renderFooterLeft and renderFooterMiddle, which are called
 * with the current index.
 */
interface Props extends Pick<MediaViewerParams, `render${'HeaderLeft' | 'FooterLeft' | 'FooterMiddle'}`> {
  /**
   * Counted from 0. The counter shows it plus 1, but no more than count, so an empty list reads 0
   * / 0.
   */
  index: number;
  count: number;
  areShown: boolean;
  /** A tap on a bar, beside its buttons. */
  onPress(): void;
  /**
   * Gets -1 for the page before and 1 for the page after. It is called at the ends too, so the
   * receiver has to check the range.
   */
  onTurn(step: number): void;
  onClose(): void;
  /** Each button is there when it has a handler. */
  onDownload?(): void;
  onDelete?(): void;
}

interface ButtonProps extends Pick<IconProps, 'type' | 'iconSize' | 'strokeWidth' | 'testID'> {
  label: string;
  onPress(): void;
  /**
   * Only dims the button: a press still reaches onPress.
   */
  isIdle?: boolean;
}

/** On a dark disc: the picture behind it may be white. */
const RoundButton = ({ label, onPress, isIdle, testID, ...icon }: ButtonProps) => {
  const { white, black2Darker } = useTheme().colors;
  return (
    <CvnPressableOpacity
      aria-label={label}
      hitSlop={LARGE_HIT_SLOP}
      onPress={onPress}
      testID={testID}
      style={[styles.button, { backgroundColor: colorWithAlpha(black2Darker, 0.5) }, isIdle && styles.idle]}
    >
      <Icon {...icon} color={white} />
    </CvnPressableOpacity>
  );
};

/** What lies over the pages. It stays while the mouse or the focus is on it, and the focus brings it back. */
export const Controls = ({ index, count, onTurn, onDownload, onDelete, ...props }: Props) => {
  const { white, black2Darker } = useTheme().colors;
  const insets = useInsets();
  // Set by a mouse alone. A finger enters the layer too, and must not hold the bars in place.
  const [isHovered, setIsHovered] = useState(false);
  const [isFocused, setIsFocused] = useState(false);
  const isShown = props.areShown || isHovered || isFocused;
  // While faded, the bars and arrows let touches through to the page, or a button that can't be
  // seen could be pressed.
  const reach: ViewStyle = { pointerEvents: isShown ? 'auto' : 'none' };

  // Claims the touches that no button inside takes, so that they end in onPress and not on the
  // page. The safe area is added to the height and taken off again as padding: with an inset of 40
  // the bar is 92 high, and 52 are left for its contents. Both sides grow evenly, which keeps the
  // middle centred even when one of them is empty.
  const bar = (edge: 'top' | 'bottom', left: ReactNode, middle: ReactNode, right: ReactNode) => (
    <View
      onStartShouldSetResponder={() => true}
      onResponderRelease={props.onPress}
      style={[
        styles.bar,
        reach,
        gradientStyle([black2Darker, colorWithAlpha(black2Darker, 0)], edge === 'top' ? 180 : 0),
        { [edge]: 0, height: BAR_HEIGHT + insets[edge] },
        edge === 'top' ? { paddingTop: insets.top } : { paddingBottom: insets.bottom },
      ]}
    >
      <View style={styles.side}>{left}</View>
      {middle}
      <View style={[styles.side, styles.right]}>{right}</View>
    </View>
  );

  // At index 2 of 3 pages a step of 1 gives 3, which is past the end, so the right arrow is
  // dimmed; at index 0 the left one gives -1.
  const arrow = (edge: 'left' | 'right', type: IconType, label: string, step: number) => (
    <View style={[styles.arrow, reach, { [edge]: spacingScale.small }]}>
      <RoundButton
        type={type}
        label={label}
        isIdle={index + step < 0 || index + step >= count}
        onPress={() => onTurn(step)}
      />
    </View>
  );

  // The footer's slots depend on the bottom bar, which is there only with onDownload or onDelete.
  return (
    <Fade opacity={isShown ? 1 : 0} duration={FADE_TIME} style={styles.layer}>
      <View
        onPointerEnter={({ nativeEvent }) => setIsHovered(nativeEvent.pointerType === 'mouse')}
        onPointerLeave={() => setIsHovered(false)}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={styles.layer}
      >
        {bar(
          'top',
          props.renderHeaderLeft?.(index),
          <Text aria-live="polite" type={TextClass.p3} boldness={TEXT_BOLDNESS.BOLD} style={{ color: white }}>
            {`${Math.min(index + 1, count)} / ${count}`}
          </Text>,
          <RoundButton
            type={IconType.CLOSE}
            iconSize={16}
            strokeWidth={2}
            label={t('close')}
            testID="Close"
            onPress={props.onClose}
          />,
        )}
        {count > 1 && !isTouched() && (
          <>
            {arrow('left', IconType.CHEVRON_LEFT, t('carousel_previous'), -1)}
            {arrow('right', IconType.CHEVRON_RIGHT, t('carousel_next'), 1)}
          </>
        )}
        {(onDownload || onDelete) &&
          bar(
            'bottom',
            props.renderFooterLeft?.(index),
            props.renderFooterMiddle?.(index),
            <>
              {onDownload && (
                <RoundButton type={IconType.DOWNLOAD} label={t('media_download')} onPress={onDownload} />
              )}
              {onDelete && (
                <RoundButton
                  type={IconType.TRASH}
                  label={t('delete')}
                  testID="DeleteImage"
                  onPress={onDelete}
                />
              )}
            </>,
          )}
      </View>
    </Fade>
  );
};

/**
 * The layers are box-none, so touches between the bars reach the page. The gap on the right adds
 * up two hit slops, so that the touch areas of neighbouring buttons meet without overlapping.
 */
const styles = StyleSheet.create({
  layer: { ...commonStyles.fullAbsolute, pointerEvents: 'box-none' },
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacingScale.small,
  },
  side: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  right: { justifyContent: 'flex-end', gap: LARGE_HIT_SLOP.left + LARGE_HIT_SLOP.right },
  arrow: { position: 'absolute', top: '50%', marginTop: -BUTTON_SIZE / 2 },
  button: {
    ...commonStyles.containerNoFlex,
    width: BUTTON_SIZE,
    height: BUTTON_SIZE,
    borderRadius: BUTTON_SIZE / 2,
  },
  idle: { opacity: 0.3 },
});
