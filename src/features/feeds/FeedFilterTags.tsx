/*
 * Picks the filters that are true and draws a pill with a cross for each. It holds no state: a
 * press on a cross only reports the filter, and the pill goes away once the caller passes filters
 * without it. The same press is tracked with the place it came from.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { FEED_FILTER_REMOVE } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { FEED_FILTER_OPTION_TO_NAME, type FeedFilterOption, type FeedFilters } from '@/models/feedFilters';
import { EXTRA_LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { TextClass } from '@/ui/text/textClasses';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { ContentPill } from '@/ui/widgets/ContentPill';

interface Props {
  feedFilters?: FeedFilters;
  /**
   * Without this a press is still tracked, but nothing changes.
   */
  onRemoveFilter?(removed: { filter: FeedFilterOption }): void;
  /**
   * Laid over the pill's own style, so it wins where both set a property.
   */
  tagStyle?: StyleProp<ViewStyle>;
  /**
   * Sent as `source` with each removal; left out, a generic name is sent.
   */
  analyticsLocation?: string;
  style?: StyleProp<ViewStyle>;
}

/** The filters that are switched on, as pills that take them off again. */
export const FeedFilterTags = (props: Props) => {
  const {
    feedFilters = {},
    onRemoveFilter,
    tagStyle,
    analyticsLocation: source = 'FeedFilterTags_Generic',
    style,
  } = props;
  const styles = useStyles(getStyles);
  const { primaryText } = useTheme().colors;
  // The test is for exactly `true`, so a filter that is false or undefined gets no pill: `{
  // archived: false }` gives an empty list. The pills follow the order of the object's keys, and
  // the cast is there because `Object.keys` is typed as plain strings.
  const switchedOn = (Object.keys(feedFilters) as FeedFilterOption[]).filter(
    (filter) => feedFilters[filter] === true,
  );
  // Must stay below the hooks, which React needs in the same order at each render. Returning null
  // also spares the caller an empty row with its `style`.
  if (switchedOn.length === 0) return null;
  return (
    <View style={[styles.row, style]}>
      {switchedOn.map((filter) => (
        <ContentPill
          key={filter}
          text={FEED_FILTER_OPTION_TO_NAME[filter]}
          textClass={TextClass.p4}
          textStyle={styles.text}
          style={[styles.pill, tagStyle]}
          rightElement={
            <CvnPressableOpacity
              aria-label={`${t('remove')}: ${FEED_FILTER_OPTION_TO_NAME[filter]}`}
              hitSlop={EXTRA_LARGE_HIT_SLOP}
              onPress={() => {
                // The caller is told first, and gets the filter in an object rather than the new
                // set of filters, so it has to work out that set itself.
                onRemoveFilter?.({ filter });
                track(FEED_FILTER_REMOVE, ANALYTICS_ACTION_EVENTS.CLICKED, { source });
              }}
            >
              <Icon type={IconType.CLOSE} iconSize={9} strokeWidth={2.5} color={primaryText} />
            </CvnPressableOpacity>
          }
        />
      ))}
    </View>
  );
};

/**
 * The shared shadow is spread first, so the gap, padding and background written after it win on a
 * clash.
 */
const getStyles = ({ colors }: Theme) => ({
  row: { flexDirection: 'row' as const, flexWrap: 'wrap' as const, gap: spacingScale[2] },
  pill: {
    ...commonStyles.offsetBoxShadowFeed,
    gap: spacingScale[2],
    paddingHorizontal: spacingScale[3],
    backgroundColor: colors.primaryBackground,
  },
  text: { color: colors.primaryText },
});
