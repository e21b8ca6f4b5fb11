/*
 * Turns one list of entries into two views: the primary ones as icons in the header, and all of
 * them as rows in a tooltip. Both views call the same `onPress`, but a row has to close the
 * tooltip first. Opening the list is tracked here, whereas the presses are left to the entries.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS } from '@/base/analytics';
import { CASE_MENU } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { EXTRA_LARGE_HIT_SLOP, LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { CvnTooltip, type CvnTooltipHandle } from '@/ui/tooltip/CvnTooltip';
import { TooltipAlignment } from '@/ui/tooltip/placement';
import { useCaseTracking } from './useCaseFacts';
import { type MenuHost, useMenuEntries } from './useMenuEntries';

/** The right side of a case's header: the main entries as icons, and all of them in a list. */
export const CaseMenu = (host: MenuHost) => {
  const styles = useStyles(createStyles);
  // The tooltip is told not to close on taps inside it, so the rows need this handle to close it
  // themselves.
  const tooltip = useRef<CvnTooltipHandle>(null);
  const trackCase = useCaseTracking(host.itemIsrl);
  const entries = useMenuEntries(host);

  // Titles serve as keys here and for the icons, so they must be unique. The line is drawn above
  // each row but the first: three entries give two lines.
  const rows = entries.map(({ title, icon, onPress }, index) => (
    <CvnPressableOpacity
      key={title}
      style={[styles.row, index > 0 && styles.divided]}
      onPress={() => {
        // Hidden before the action runs, so the list does not lie over the card or screen that the
        // action opens.
        tooltip.current?.hide();
        onPress();
      }}
    >
      <Icon type={icon} />
      <Text type={TextClass.p4} isBold>
        {title}
      </Text>
    </CvnPressableOpacity>
  ));

  // An icon has no text, so the title becomes its label for screen readers and tests.
  return (
    <View style={styles.icons}>
      {entries
        .filter(({ isPrimary }) => isPrimary)
        .map(({ title, icon, onPress }) => (
          <CvnPressableOpacity key={title} aria-label={title} hitSlop={LARGE_HIT_SLOP} onPress={onPress}>
            <Icon type={icon} iconSize={20} />
          </CvnPressableOpacity>
        ))}
      <CvnTooltip
        ref={tooltip}
        alignment={TooltipAlignment.END}
        showArrow={false}
        dismissOnContentTap={false}
        pressableCompProps={{ 'aria-label': t('more_options'), hitSlop: EXTRA_LARGE_HIT_SLOP }}
        tooltipViewContentContainerStyle={styles.list}
        onPress={() => trackCase(CASE_MENU, ANALYTICS_ACTION_EVENTS.CLICKED)}
        comp={<View>{rows}</View>}
      >
        <Icon type={IconType.MORE} iconSize={20} strokeWidth={1.75} />
      </CvnTooltip>
    </View>
  );
};

/**
 * `as const` keeps values such as 'row' as literal types; widened to string they would not fit the
 * style types.
 */
const createStyles = ({ colors }: Theme) =>
  ({
    icons: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[5] },
    list: { padding: 0 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacingScale[3],
      paddingVertical: spacingScale[3],
      paddingHorizontal: spacingScale[4],
    },
    divided: { borderTopWidth: 1, borderColor: colors.divider },
  }) as const;
