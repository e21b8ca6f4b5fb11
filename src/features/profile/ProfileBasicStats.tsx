/*
 * Shows two counts side by side with a divider between them, each a button that opens an
 * explaining tooltip and tracks the press. Both are drawn by `Count`, which takes icon, colour,
 * texts and event from a table by kind. Until a number arrives, shimmering bars hold its place.
 */
import { StyleSheet, View } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { PROFILE_CREATED_TOOLTIP, PROFILE_HELPED_TOOLTIP } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { Icon, IconType } from '@/ui/icons/Icon';
import { ShimmerBar } from '@/ui/progress/ShimmerBar';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { CvnTooltip } from '@/ui/tooltip/CvnTooltip';
import { Divider, DividerType } from '@/ui/widgets/Divider';

/**
 * The keys do double duty: `t(kind)` uses them as text keys for the visible label, so renaming one
 * also changes which text is looked up.
 */
const KINDS = {
  helped: {
    icon: IconType.Heart,
    color: 'red',
    tooltip: 'profile_helped_tooltip',
    event: PROFILE_HELPED_TOOLTIP,
  },
  created: {
    icon: IconType.NOTE,
    color: 'green',
    tooltip: 'profile_created_tooltip',
    event: PROFILE_CREATED_TOOLTIP,
  },
} as const;

/**
 * `== null` catches both null and undefined but not 0: somebody who never helped sees "0", not
 * bars that shimmer for ever.
 */
const Count = ({ kind, count }: { kind: keyof typeof KINDS; count?: number | null }) => {
  const { icon, tooltip, event } = KINDS[kind];
  const color = useTheme().colors[KINDS[kind].color];
  // Bars have no text, so only then does the button need a spoken name of its own. With a count
  // the label is undefined and the content names the button, as in "3 Helped"; a fixed label would
  // hide the number from screen readers.
  return (
    <View style={styles.half}>
      <CvnTooltip
        body={t(tooltip)}
        onPress={() => track(event, ANALYTICS_ACTION_EVENTS.CLICKED)}
        pressableCompProps={{ 'aria-label': count == null ? t(kind) : undefined }}
      >
        {count == null ? (
          <View style={styles.block}>
            <ShimmerBar style={styles.countBar} />
            <ShimmerBar style={styles.labelBar} />
          </View>
        ) : (
          <View style={styles.block}>
            <View style={styles.line}>
              <Icon type={icon} color={color} iconSize={20} />
              <Text type={TextClass.h5} isBold style={{ color }}>
                {String(count)}
              </Text>
            </View>
            <Text type={TextClass.p3} isBold>
              {t(kind)}
            </Text>
          </View>
        )}
      </CvnTooltip>
    </View>
  );
};

/** How often somebody helped, and how many cases they created. A count that is absent is still to come. */
export const ProfileBasicStats = ({
  helped,
  created,
}: {
  helped?: number | null;
  created?: number | null;
}) => {
  const { divider, primaryBackground } = useTheme().colors;
  return (
    <View style={[styles.row, { backgroundColor: primaryBackground }]}>
      <Count kind="helped" count={helped} />
      <Divider type={DividerType.Vertical} color={divider} />
      <Count kind="created" count={created} />
    </View>
  );
};

/**
 * The bars are 30 and 20 high, 50 together, so in a block of 54 `space-between` leaves 4 between
 * them. Their radii are half their heights, which rounds the ends fully. Both halves have `flex:
 * 1`, so the divider stays in the middle however long the numbers are.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', width: '100%', paddingVertical: spacingScale.small },
  half: { flex: 1, alignItems: 'center' },
  // As high with bars as with numbers, so that nothing below moves when those arrive.
  block: { alignItems: 'center', justifyContent: 'space-between', minHeight: 54 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
  countBar: { width: 46, height: 30, borderRadius: 15 },
  labelBar: { width: 46, height: 20, borderRadius: 10 },
});
