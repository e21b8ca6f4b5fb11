/*
 * Draws the round reward disc with a ring that drains, and can attach a tooltip that names who
 * makes the offer. With enableTooltip set, the disc is wrapped in WhoOffers, which looks up the
 * creator and leaves the timing to useShownOnceSettled. That hook measures the disc's place in the
 * window until it rests, shows the tooltip, and hides it again after a while or when the screen
 * loses focus. Without the tooltip the disc is plain decoration that ignores touches.
 */
import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, type RefObject, useContext, useEffect, useRef } from 'react';
import { Dimensions, type StyleProp, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { agent } from '@/domain/agents/selectors';
import { AgentPhoto } from '@/features/agents/AgentPhoto';
import { Agent } from '@/models/agent';
import type { ISRL } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { Icon, IconType } from '@/ui/icons/Icon';
import { type Drain, DrainingRing } from '@/ui/progress/DrainingRing';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_MAX } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import { gradientStyle } from '@/ui/theme/gradient';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';
import { CvnTooltip, type CvnTooltipHandle } from '@/ui/tooltip/CvnTooltip';
import { TooltipPosition } from '@/ui/tooltip/placement';

/**
 * Exported because the cards that place the tracker subtract it from their top offset and keep
 * margins clear by it.
 */
export const TRACKER_SIZE = 88;

/**
 * Milliseconds between two measurements of the card's position.
 */
const SETTLE_INTERVAL = 100;
/** It lies over the findings. */
const SHOWN_FOR = 5000;

/** Whenever the screen comes into view, as soon as the card has stopped moving. */
const useShownOnceSettled = (tooltip: RefObject<CvnTooltipHandle | null>, anchor: RefObject<View | null>) => {
  // Read from the context directly, which gives undefined outside a navigator where useNavigation
  // would throw. The screen then counts as focused and no listeners are added.
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    // Compares each reading with the one before. The first has nothing to compare with, so at
    // least two are needed. In a window 800 high, readings of 900, 900, 700, 640 and 640 show the
    // tooltip at the last: the first pair is equal but below the window.
    const watch = (before?: number) =>
      anchor.current?.measureInWindow((_x, pageY) => {
        // Out of focus, the polling ends here without a new timer; the focus listener starts it
        // afresh.
        if (!(navigation?.isFocused() ?? true)) return;
        // A card that has not begun to rise stands still too, below the window.
        const isInView = pageY < Dimensions.get('window').height;
        const isSettled = pageY === before && isInView;
        if (isSettled) tooltip.current?.show();
        // One timer serves both the next measurement and the later hiding. Clearing it first keeps
        // a restarted watch from running beside an older one, or being cut short by an earlier
        // hide.
        clearTimeout(timer);
        timer = isSettled
          ? setTimeout(() => tooltip.current?.hide(), SHOWN_FOR)
          : setTimeout(() => watch(pageY), SETTLE_INTERVAL);
      });
    watch();
    const listeners = [
      navigation?.addListener('focus', () => watch()),
      navigation?.addListener('blur', () => tooltip.current?.hide()),
    ];
    // The listeners are undefined without a navigator, hence the optional call.
    return () => {
      clearTimeout(timer);
      for (const stop of listeners) stop?.();
    };
  }, [navigation, tooltip, anchor]);
};

const WhoOffers = ({ contextIsrl, children }: { contextIsrl: ISRL; children: ReactNode }) => {
  const styles = useStyles(createStyles);
  const tooltip = useRef<CvnTooltipHandle>(null);
  // The view it points to has collapsable set to false. Android may otherwise flatten a view that
  // serves layout alone, and measureInWindow needs a native view to measure.
  const anchor = useRef<View>(null);
  useShownOnceSettled(tooltip, anchor);
  // For an anonymous creator the agent is not looked up at all, so neither the photo nor the name
  // reaches the tooltip. A creator without a first name is also labelled as anonymous.
  const creator = useSelector((state: AppState) =>
    itemSettingSelectors.isCreatorAnonymous(state, { contextIsrl })
      ? undefined
      : agent(state, { isrl: itemSettingSelectors.creatorIsrl(state, { contextIsrl }) }),
  );

  return (
    <CvnTooltip
      ref={tooltip}
      position={TooltipPosition.TOP}
      useOverlay={false}
      takesFocus={false}
      tooltipViewExtraOffset={{ top: spacingScale.tiny }}
      comp={
        <View style={styles.who}>
          <AgentPhoto
            agent={creator}
            size={16}
            showAnonymous={!creator?.firstName}
            border={Boolean(creator && Agent.hasJoinedPilot(creator))}
            analyticsLocation="OfferRewardTracker"
          />
          <Text type={TextClass.p4}>
            <Text type={TextClass.p4} isBold>
              {creator?.firstName || t('anonymous')}
            </Text>
            {` ${t('is')} ${t('offering')} ${t('you')}: `.toLowerCase()}
          </Text>
        </View>
      }
    >
      <View ref={anchor} collapsable={false}>
        {children}
      </View>
    </CvnTooltip>
  );
};

interface Props {
  contextIsrl: ISRL;
  size?: number;
  /** Names who offers the reward. */
  enableTooltip?: boolean;
  /**
   * Passed to the ring as it is; undefined means there is no time to run down.
   */
  drain?: Drain;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A disc with the reward in it, and around it a ring that shows the time left. */
export const OfferRewardTracker = ({
  contextIsrl,
  size = TRACKER_SIZE,
  enableTooltip,
  drain,
  style,
  children,
}: Props) => {
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  const { blue, blueLighter, white } = theme.colors;
  const styles = useStyles(createStyles);

  // Order matters: the symbol comes first, the ring over it and the children last, on top of both.
  // The symbol is shifted right by 15% of the size, 13.2 at the default 88, and the hidden
  // overflow clips it to the circle.
  const disc = (
    <View style={[styles.disc, { width: size, height: size }]}>
      <View style={[commonStyles.fullAbsolute, { transform: [{ translateX: 0.15 * size }] }]}>
        <Icon type={IconType.CVN_SYMBOL} iconSize={size} color="#FFFFFF65" />
      </View>
      <View style={commonStyles.fullAbsolute}>
        <DrainingRing size={size} drain={drain} color={white} trackColor={isDark ? blue : blueLighter} />
      </View>
      {children}
    </View>
  );

  // The caller's style comes last, so it can place the tracker and override the defaults. Without
  // a tooltip there is nothing to press, and touches go through to what lies beneath.
  return (
    <View style={[styles.wrapper, !enableTooltip && styles.untouchable, style]}>
      {enableTooltip ? <WhoOffers contextIsrl={contextIsrl}>{disc}</WhoOffers> : disc}
    </View>
  );
};

const createStyles = ({ colors }: Theme) =>
  ({
    wrapper: { ...commonStyles.boxShadow, alignItems: 'center', borderRadius: BORDER_RADIUS_MAX },
    untouchable: { pointerEvents: 'none' },
    disc: {
      ...gradientStyle(colors.lightGradient, 0),
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      borderRadius: BORDER_RADIUS_MAX,
    },
    who: { flexDirection: 'row', alignItems: 'center', gap: spacingScale[2] },
  }) as const;
