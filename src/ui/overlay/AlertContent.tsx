/*
 * Draws the inside of an alert, a column of title, description and custom component with an
 * optional close button after it, and picks the role by which its frame is announced. The frame,
 * its background and the hiding itself are left to the caller.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { AlertHideTrigger, AlertType } from './alerts';
import type { AlertViewProps } from './SuperimposedAlert';
import { hasTrigger } from './vocabulary';

/** What went wrong interrupts a screen reader; the rest waits until it has finished its sentence. */
export const roleOfAlert = (type: AlertType) =>
  type === AlertType.ERROR || type === AlertType.WARNING ? 'alert' : 'status';

interface Props extends Pick<AlertViewProps, 'title' | 'desc' | 'comp' | 'hideTrigger' | 'onHide'> {
  /**
   * Given by the caller, because it has to be readable on the caller's background. The close icon
   * does not follow it.
   */
  textColor: string;
}

/** The texts of a toast or a banner, and beside them its close button. */
export const AlertContent = ({
  title,
  desc,
  comp,
  hideTrigger = AlertHideTrigger.DEFAULT,
  onHide,
  textColor: color,
}: Props) => {
  const { blue } = useTheme().colors;
  // There is no view around column and button, so the parent has to lay its children out in a row.
  // An empty title is left out like a missing one, and the description then gets no top margin.
  return (
    <>
      <View style={styles.column}>
        {title ? (
          <Text type={TextClass.p3} isBold enableParsingData style={{ color }}>
            {title}
          </Text>
        ) : null}
        {desc ? (
          <Text type={TextClass.p4} enableParsingData style={[{ color }, Boolean(title) && styles.desc]}>
            {desc}
          </Text>
        ) : null}
        {comp}
      </View>
      {hasTrigger(hideTrigger, AlertHideTrigger.BUTTON) && (
        <CvnPressableOpacity
          aria-label={t('close')}
          hitSlop={LARGE_HIT_SLOP}
          onPress={() => onHide?.()}
          style={styles.close}
        >
          <Icon type={IconType.CLOSE} iconSize={16} color={blue} />
        </CvnPressableOpacity>
      )}
    </>
  );
};

/**
 * The column takes the free width and also shrinks, so that a long text wraps instead of pushing
 * the button out.
 */
const styles = StyleSheet.create({
  column: { flexGrow: 1, flexShrink: 1 },
  desc: { marginTop: spacingScale.tiny },
  close: { marginLeft: spacingScale[4] },
});
