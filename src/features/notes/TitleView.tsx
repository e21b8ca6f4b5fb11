/*
 * Draws the head of a case from its title node and from what the store knows under `contextIsrl`.
 * The stored setting supplies the tags, their item type and the publishing date; together with the
 * feature flags it also decides which kind of link is shared. Sharing is handled here, while the
 * gift and menu buttons just call back to the host. Tags and title are independent of the creator
 * row, which holds the buttons as well.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { FEED_ITEM_TAG } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { unescape as unescapeText } from '@/base/text';
import { settingSelectors } from '@/domain/access/settings';
import { cleanTags } from '@/domain/tags/cleanTags';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { shareItem } from '@/features/sharing/shareItem';
import { TagList } from '@/features/tags/TagList';
import type { ISRL } from '@/models/isrl';
import { ItemSetting } from '@/models/itemSetting';
import type { SlateNode } from '@/models/note';
import type { AppState } from '@/runtime/store/state';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { alertOkay } from '@/ui/overlay/failures';
import { AROUND_CONTROLS } from '@/ui/press/aroundControls';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import type { Theme } from '@/ui/theme/themes';
import { useStyles } from '@/ui/theme/useTheme';
import { AnimatedEntityContainer } from './AnimatedEntityContainer';
import { type Creator, CreatorLine } from './CreatorLine';

/**
 * The inherited fields are passed on to `CreatorLine`, which gets the anonymity flag along with
 * the creator.
 */
export interface TitleViewProps extends Creator {
  titleItem: SlateNode;
  /**
   * Selects both the item setting and the feature flags, and goes with a shared link.
   */
  contextIsrl?: ISRL | null;
  /** Without it the case can't be shared. */
  itemHash?: string | null;
  /** Leaves out the buttons too. */
  hideCreator?: boolean;
  /** Shows all that is hidden at first. */
  isPreview?: boolean;
  shouldAnimate?: boolean;
  /**
   * Like the other two button flags, this has no effect when `hideCreator` is set, because the
   * buttons sit inside the creator's row.
   */
  showGiftButton?: boolean;
  /**
   * There is no default here: a host that leaves it out gets no share button. `SlateRenderer`
   * passes true unless told otherwise.
   */
  showShareButton?: boolean;
  showMenuButton?: boolean;
  /**
   * A button that is shown without its handler can be pressed but does nothing.
   */
  onGiftButtonPress?(): void;
  onMenuButtonPress?(): void;
  style?: StyleProp<ViewStyle>;
}

/**
 * Names this view as the origin, both in the analytics of a pressed tag and in a share.
 */
const source = 'SlateTitleView';

/**
 * The button has nothing but an icon, so `label` is its name for screen readers and for tests that
 * look it up by role. The handler is called without arguments, so the press event does not reach
 * the host. It must be rendered as a component, since it calls a hook.
 */
const Chip = ({ icon, label, onPress }: { icon: IconType; label: string; onPress?(): void }) => (
  <CvnPressableOpacity
    aria-label={label}
    hitSlop={DEFAULT_HIT_SLOP}
    onPress={() => onPress?.()}
    style={useStyles(getStyles).chip}
  >
    <Icon type={icon} />
  </CvnPressableOpacity>
);

/** The head of a case: its tags, its title, its creator, and what can be done with it. */
export const TitleView = ({ titleItem, contextIsrl, itemHash, ...props }: TitleViewProps) => {
  const styles = useStyles(getStyles);
  const setting = useSelector((state: AppState) => settingSelectors.itemSetting(state, { contextIsrl }));
  const featureFlags = useFeatureFlags({ contextIsrl });
  // The setting may be absent; tags and type are then passed as undefined, and an empty result
  // leaves out the tag list.
  const tags = cleanTags({ tags: setting?.tags, itemType: setting?.itemType, featureFlags });
  // ' Fever &amp; rash ' becomes 'Fever & rash'. The cleaned title serves both the heading and the
  // share; when it is empty, the text below gets no heading role, so screen readers meet no empty
  // heading.
  const title = unescapeText(titleItem.text?.trim());

  // The two link options can't both be on: for an insight case the readable address is used if
  // INTERNAL_SHARE is off, and with that flag on the internal share takes its place.
  const share = () => {
    // A missing or empty hash ends here with an alert, so `shareItem` is not called without one.
    if (!itemHash)
      return alertOkay(t('item_share_hash_unavailable_title'), t('item_share_hash_unavailable_desc'));
    return shareItem({
      itemHash,
      itemIsrl: contextIsrl,
      itemTitle: title,
      source,
      useHumanReadableUrl: Boolean(ItemSetting.isInsightCase(setting)) && !featureFlags.INTERNAL_SHARE,
      useInternalShare: featureFlags.INTERNAL_SHARE,
    });
  };

  // `isPreview` reaches just the tag list, where it overrides the default hiding; `props.style`
  // follows the header's own style and can override it.
  return (
    <AnimatedEntityContainer shouldAnimate={props.shouldAnimate} style={[styles.header, props.style]}>
      {tags.length > 0 && (
        <TagList
          tags={tags}
          overrideDefaultHide={props.isPreview}
          tagPressableProps={AROUND_CONTROLS}
          onPressTag={() => track(FEED_ITEM_TAG, ANALYTICS_ACTION_EVENTS.CLICKED, { source })}
        />
      )}
      <Text type={TextClass.h5} isBold enableParsingData selectable role={title ? 'heading' : undefined}>
        {title}
      </Text>
      {!props.hideCreator && (
        <View style={styles.row}>
          <CreatorLine
            creator={props.creator}
            isCreatorMe={props.isCreatorMe}
            showCreatorAsAnonymous={props.showCreatorAsAnonymous}
            publishedAt={setting?.publishedAt}
          />
          <View style={styles.row}>
            {props.showGiftButton && (
              <Chip icon={IconType.GIFT} label={t('gift')} onPress={props.onGiftButtonPress} />
            )}
            {props.showShareButton && <Chip icon={IconType.SHARE} label={t('share')} onPress={share} />}
            {props.showMenuButton && (
              <Chip icon={IconType.MENU} label={t('case_menu')} onPress={props.onMenuButtonPress} />
            )}
          </View>
        </View>
      )}
    </AnimatedEntityContainer>
  );
};

/**
 * Both `TitleView` and `Chip` take their styles from this function of the theme. `as const` keeps
 * values such as 'row' as literal types, which style props require in place of plain strings.
 */
const getStyles = ({ colors }: Theme) =>
  ({
    header: {
      gap: spacingScale[2],
      paddingTop: spacingScale.small,
      paddingHorizontal: spacingScale.standard,
    },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: spacingScale[3],
    },
    chip: {
      padding: spacingScale[2],
      borderRadius: BORDER_RADIUS_DEFAULT,
      backgroundColor: colors.primaryBackground,
    },
  }) as const;
