/*
 * Draws a dot for each welcome page and one action: an arrow to the next page or, on the last, a
 * button to sign up. It keeps no page itself; page comes in and presses go out through the
 * callbacks. The height follows from constants and the bottom inset, and useFooterHeight gives the
 * same number to whoever must leave room for the footer.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { fill, t } from '@/base/strings';
import { Button } from '@/ui/button/Button';
import { columnStyle } from '@/ui/card/column';
import { useInsets } from '@/ui/hooks/useInsets';
import { CvnPressable } from '@/ui/press/CvnPressable';
import { gradientStyle } from '@/ui/theme/gradient';
import { useTheme } from '@/ui/theme/useTheme';
import { ARROW_SIZE, CustomArrowSvg } from './CustomArrowSvg';

const DOT_SIZE = 8;
const DOT_GAP = 12;
/**
 * Half the gap on either side lets the touch areas of neighbours meet without overlapping: 6 + 6 =
 * 12. Upwards and downwards a dot of 8 can be hit over 16 + 8 + 16 = 40.
 */
const DOT_HIT_SLOP = { top: 16, bottom: 16, left: DOT_GAP / 2, right: DOT_GAP / 2 };

/** Known without measuring, so that the first drawing is the final one. */
export const useFooterHeight = () => ARROW_SIZE + spacingScale.small + useInsets().bottom;

interface Props {
  pageCount: number;
  /**
   * Counts from 0, as does onPagePress. The label adds 1, so the first dot is announced as page 1.
   */
  page: number;
  onPagePress(page: number): void;
  onNext(): void;
  onJoin(): void;
}

/** Where one is among the pages, and the way on. */
export const WelcomeFooter = ({ pageCount, page, onPagePress, onNext, onJoin }: Props) => {
  const { black, primaryGradient } = useTheme().colors;
  // What is left below the row: the small spacing and the bottom inset. Taking it from the full
  // height keeps the two in step.
  const paddingBottom = useFooterHeight() - ARROW_SIZE;
  // With a pageCount of 3, pages 0 and 1 have the arrow and page 2 the button. Both sit in a box
  // as high as the arrow, so the row keeps its height when one replaces the other.
  return (
    <View style={[styles.footer, { paddingBottom }]}>
      <View style={styles.row}>
        <View style={styles.dots}>
          {Array.from({ length: pageCount }, (_, index) => (
            <CvnPressable
              // biome-ignore lint/suspicious/noArrayIndexKey: a dot is its position
              key={index}
              aria-label={fill(t('intro_page'), { '%d': index + 1, '%n': pageCount })}
              aria-current={index === page}
              hitSlop={DOT_HIT_SLOP}
              onPress={() => onPagePress(index)}
              style={[
                styles.dot,
                index === page ? gradientStyle(primaryGradient) : { backgroundColor: black },
              ]}
            />
          ))}
        </View>
        <View style={styles.action}>
          {page === pageCount - 1 ? (
            <Button
              title={t('intro_sign_up')}
              gradient={primaryGradient}
              containerStyle={styles.join}
              onPress={onJoin}
            />
          ) : (
            <Pressable role="button" aria-label={t('intro_next_page')} onPress={onNext}>
              {({ pressed }) => <CustomArrowSvg pressed={pressed} />}
            </Pressable>
          )}
        </View>
      </View>
    </View>
  );
};

/**
 * The footer lies over the pages. With box-none it and its row take no touches themselves, so a
 * swipe between the dots and the button reaches the page beneath.
 */
const styles = StyleSheet.create({
  footer: { position: 'absolute', bottom: 0, left: 0, right: 0, pointerEvents: 'box-none' },
  row: {
    ...columnStyle,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacingScale.standard,
    pointerEvents: 'box-none',
  },
  dots: { flexDirection: 'row', gap: DOT_GAP },
  dot: { width: DOT_SIZE, height: DOT_SIZE, borderRadius: DOT_SIZE / 2 },
  join: { minWidth: 160 },
  action: { height: ARROW_SIZE, justifyContent: 'center' },
});
