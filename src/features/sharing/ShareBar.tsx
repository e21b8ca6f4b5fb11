/*
 * Draws a scrollable row of share buttons for one case and carries out the one that is pressed.
 * The table of options says how a button looks and what it does with a link, while the link itself
 * is fetched on the press, unless the host has passed one in. Inviting and sharing ready-made
 * content go their own ways and need no link. Each press is also told to the host and to
 * analytics.
 */
import { ScrollView, type ScrollViewProps, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { SHARE_OPTION } from '@/base/analyticsEvents';
import type { ShareContent } from '@/base/device/shareContent';
import { spacingScale } from '@/base/spacing';
import { hashForTopLevelItem } from '@/domain/shortLinks/selectors';
import type { ISRL } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { Icon } from '@/ui/icons/Icon';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { commonStyles } from '@/ui/theme/commonStyles';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { offerToShare } from './offer';
import { ShareBarOption, shareBarOptions } from './shareBarOptions';
import { useGetItemShareUrl } from './useGetItemShareUrl';
import { useOpenMembers } from './useOpenMembers';

const BUTTON_SIZE = 56;

interface ShareBarProps extends ScrollViewProps {
  itemIsrl?: ISRL | null;
  /** In place of the link that would be fetched. */
  shareUrl?: string | null;
  /** What the system's sheet is handed, in place of the link. */
  shareContent?: ShareContent | null;
  /**
   * True shows an option and false hides it. One that is left out shows if it has something to do
   * with a link.
   */
  optionToggles?: Partial<Record<ShareBarOption, boolean>>;
  /**
   * Called on each press, after the bar's own action has been started. It does not wait for a link
   * that is still being fetched.
   */
  onOptionPress?(pressed: { option: ShareBarOption }): void;
}

/** The ways to spread a case's link, side by side. */
export const ShareBar = ({
  itemIsrl,
  shareUrl,
  shareContent,
  optionToggles,
  onOptionPress,
  style,
  contentContainerStyle,
  ...rest
}: ShareBarProps) => {
  const styles = useStyles(getStyles);
  const openMembers = useOpenMembers(itemIsrl);
  const itemHash = useSelector((state: AppState) => hashForTopLevelItem(state, { contextIsrl: itemIsrl }));
  // With a shareUrl nothing is fetched, and the callback runs within the press itself.
  const { getItemShareUrl } = useGetItemShareUrl({ itemIsrl, itemHash, itemUrl: shareUrl });

  // The order of the branches matters: shareContent replaces the link for SHARE alone, so COPY and
  // the others still get a link. EDIT and PUBLISH match no branch, so their whole effect is up to
  // onOptionPress.
  const press = (option: ShareBarOption) => {
    const { spread } = shareBarOptions[option];
    if (option === ShareBarOption.INVITE) openMembers({ showShareBar: false });
    else if (option === ShareBarOption.SHARE && shareContent) offerToShare(shareContent);
    else if (spread) getItemShareUrl({ successCallback: ({ url }) => void spread(url) });
    onOptionPress?.({ option });
    track(SHARE_OPTION, ANALYTICS_ACTION_EVENTS.CLICKED, { source: 'share_bar', option });
  };

  // Without toggles, SHARE to FACEBOOK are shown. With { INVITE: true, EMAIL: false }, INVITE
  // joins them and EMAIL goes. The order stays that of ShareBarOption, however the toggles are
  // written.
  const shown = Object.values(ShareBarOption).filter(
    (option) => optionToggles?.[option] ?? shareBarOptions[option].spread,
  );
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="always"
      showsHorizontalScrollIndicator={false}
      {...rest}
      style={[styles.bar, style]}
      contentContainerStyle={[styles.content, contentContainerStyle]}
    >
      {shown.map((option) => {
        const { label, icon, iconSize = 20 } = shareBarOptions[option];
        return (
          <CvnPressableOpacity key={option} onPress={() => press(option)} style={styles.option}>
            <View style={styles.circle}>
              <Icon type={icon} iconSize={iconSize} />
            </View>
            <Text type={TextClass.p5} numberOfLines={1}>
              {label}
            </Text>
          </CvnPressableOpacity>
        );
      })}
    </ScrollView>
  );
};

/**
 * The bar neither grows nor shrinks, so it keeps the height of its buttons inside a column. The
 * radius is half of the button's size, 28 of 56, which makes it a circle.
 */
const getStyles = ({ colors }: Theme) => ({
  bar: { flexGrow: 0, flexShrink: 0 },
  content: { gap: spacingScale[3], paddingHorizontal: spacingScale.small, paddingVertical: spacingScale[2] },
  option: { alignItems: 'center' as const, gap: spacingScale.tiny },
  circle: {
    ...commonStyles.containerNoFlex,
    width: BUTTON_SIZE,
    height: BUTTON_SIZE,
    borderRadius: BUTTON_SIZE / 2,
    borderWidth: 1,
    borderColor: colors.divider,
    backgroundColor: colors.primaryBackground,
  },
});
