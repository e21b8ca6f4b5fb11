/*
 * Gives the shared alert mechanism the look of a banner: a row as wide as the window or the host,
 * coloured by its type. CvnBanner hands CvnBannerView to SuperimposedAlert and settles the width;
 * the view draws the row and leaves texts and button to AlertContent.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { useWindowWidth } from '@/ui/hooks/sizes';
import { useTheme } from '@/ui/theme/useTheme';
import { AlertContent, roleOfAlert } from './AlertContent';
import { AlertAnimation, AlertHideTrigger, AlertPosition, AlertType } from './alerts';
import {
  type AlertProps,
  type AlertViewProps,
  DEFAULT_ALERT_TTL,
  SuperimposedAlert,
} from './SuperimposedAlert';

/**
 * Exported as a value and as a type of the same name, so that it can be used like an enum.
 */
export const BannerType = AlertType;
export type BannerType = AlertType;
export const BannerPosition = AlertPosition;
export const BannerAnimation = AlertAnimation;
export const BannerHideTrigger = AlertHideTrigger;

export const DEFAULT_BANNER_TTL = DEFAULT_ALERT_TTL;

/**
 * Names of theme colours, looked up by the alert's type; a new type needs an entry here.
 */
const backgrounds = {
  CUSTOM: 'primaryBackgroundHighlighted',
  INFO: 'blueLighter',
  SUCCESS: 'greenLighter',
  WARNING: 'yellowLighter',
  ERROR: 'redLighter',
} as const;

export const CvnBannerView = ({
  type = BannerType.CUSTOM,
  onLayout,
  ref,
  style,
  ...content
}: AlertViewProps) => {
  const { colors } = useTheme();
  const width = useWindowWidth();
  // Only the custom background turns dark with the theme.
  const textColor = type === BannerType.CUSTOM ? colors.primaryText : colors.black;
  return (
    <View
      ref={ref}
      onLayout={onLayout}
      role={roleOfAlert(type)}
      style={[styles.row, { width, backgroundColor: colors[backgrounds[type]] }, style]}
    >
      <AlertContent {...content} textColor={textColor} />
    </View>
  );
};

/** A strip across the top or the bottom of its host: `new CvnBanner({ desc }).show()`. */
export class CvnBanner extends SuperimposedAlert {
  constructor(props: AlertProps) {
    // A host may be one pane of several.
    const width = props.superimposerRef?.current?.size.width;
    // Before the host is laid out its width is 0, and the view then falls back to the window's
    // width. In a pane 400 wide the banner gets 400, unless props.style brings a width of its own,
    // which is spread later and wins.
    super(CvnBannerView, width ? { ...props, style: { width, ...props.style } } : props);
  }
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: spacingScale[3],
    paddingHorizontal: spacingScale.small,
  },
});
