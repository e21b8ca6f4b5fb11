/*
 * Shows a dots icon as the anchor of a `CvnTooltip` and passes it a column of pressable rows as
 * the bubble's content. A press on a row goes back through the `menu` ref to hide the bubble, then
 * runs the callback that came with the row.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { type StringKey, t } from '@/base/strings';
import { EXTRA_LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { CvnTooltip, type CvnTooltipHandle } from './CvnTooltip';
import { TooltipAlignment, TooltipPosition } from './placement';

/**
 * The text also serves as the React key of its row, so two rows of one menu must not share a
 * string key.
 */
export type MenuRow = [text: StringKey, icon: IconType, press: () => void];

/** Three dots at the end of a bar, with a menu below them. */
export const MoreMenu = ({ rows }: { rows: readonly MenuRow[] }) => {
  const menu = useRef<CvnTooltipHandle>(null);
  return (
    <CvnTooltip
      ref={menu}
      position={TooltipPosition.BOTTOM}
      alignment={TooltipAlignment.END}
      showArrow={false}
      dismissOnContentTap={false}
      pressableCompProps={{ 'aria-label': t('more_options'), hitSlop: EXTRA_LARGE_HIT_SLOP }}
      comp={
        <View role="menu">
          {rows.map(([text, icon, press]) => (
            <CvnPressableOpacity
              key={text}
              role="menuitem"
              style={styles.row}
              onPress={() => {
                // Content taps don't dismiss this tooltip, so the row closes it. Hiding comes
                // first, so that the menu is already told to go when the action opens something
                // else.
                menu.current?.hide();
                press();
              }}
            >
              <Icon type={icon} iconSize={20} />
              <Text type={TextClass.p3}>{t(text)}</Text>
            </CvnPressableOpacity>
          ))}
        </View>
      }
    >
      <Icon type={IconType.MORE} iconSize={20} strokeWidth={1.75} />
    </CvnTooltip>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[3], paddingVertical: 10 },
});
