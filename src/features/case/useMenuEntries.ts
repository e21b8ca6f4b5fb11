import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS } from '@/base/analytics';
import { CASE_COPY, CASE_EDIT, CASE_GET_LINK, CASE_MUTE } from '@/base/analyticsEvents';
import { hasTwoPanes } from '@/base/device/panes';
import { ItemType_Client } from '@/base/enums';
import { type StringKey, t } from '@/base/strings';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { itemActions } from '@/domain/items/actions';
import { hashForTopLevelItem } from '@/domain/shortLinks/selectors';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { copyAndTell } from '@/features/sharing/offer';
import { shareItem } from '@/features/sharing/shareItem';
import { getShareUrl } from '@/features/sharing/shareLinks';
import { useGetItemShareUrl } from '@/features/sharing/useGetItemShareUrl';
import { openForEditing } from '@/features/summary/openForEditing';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { openCase } from '@/navigation/openCase';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { activeNavigationService, MainNavigationService } from '@/navigation/service';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import { IconType } from '@/ui/icons/Icon';
import { alertOkay } from '@/ui/overlay/failures';
import { CASE_BODY_SOURCE, useCaseFacts, useCaseTracking } from './useCaseFacts';

export interface MenuHost {
  itemIsrl: ISRL;
  onGift(): void;
  onRedeem(): void;
}

const { CLICKED } = ANALYTICS_ACTION_EVENTS;

const openCopy = async (copy: ISRL, pressedOn?: string) => {
  // Whoever got tired of waiting is at something else by now, and finds the copy in the inbox.
  if (activeNavigationService.getCurrentRoute()?.key !== pressedOn) return;
  await openCase({ itemIsrlStr: isrlUtils.toString(copy) }, { isAlone: true });
  if (!hasTwoPanes()) await MainNavigationService.jumpToTab(NAVIGATOR_ROUTE_NAMES.INBOX_TAB);
};

const entry = (title: StringKey, icon: IconType, onPress: () => void, isPrimary = false) => ({
  title: t(title),
  icon,
  onPress,
  isPrimary,
});

/** What the user may do with the case as a whole. */
export const useMenuEntries = ({ itemIsrl, onGift, onRedeem }: MenuHost) => {
  const dispatch = useDispatch();
  const trackCase = useCaseTracking(itemIsrl);
  const flags = useFeatureFlags({ itemIsrl });
  const {
    title: itemTitle,
    itemType,
    isCollaboratorOrHigher,
    isSolved,
    mayRedeemCme,
  } = useCaseFacts(itemIsrl);
  const membership = useSelector((state: AppState) =>
    itemSettingSelectors.myItemMembership(state, { itemIsrl }),
  );
  const itemHash = useSelector((state: AppState) => hashForTopLevelItem(state, { itemIsrl }));
  const { getItemShareUrl } = useGetItemShareUrl({ itemIsrl, itemHash });
  const link = { itemHash, itemTitle, useHumanReadableUrl: !flags.INTERNAL_SHARE };
  const sharing = { itemHash, source: CASE_BODY_SOURCE, useInternalShare: flags.INTERNAL_SHARE };

  /** Without the hash a link would lead nowhere. */
  const hasLink = () => {
    if (!itemHash) alertOkay(t('item_share_hash_unavailable_title'), t('item_share_hash_unavailable_desc'));
    return Boolean(itemHash);
  };

  const edit = () => {
    openForEditing({
      contextIsrl: itemIsrl,
      isTrainingCase: itemType === ItemType_Client.TRAINING_CASE,
      showCaseEditor: true,
    });
    trackCase(CASE_EDIT, CLICKED);
  };
  const share = () => {
    if (itemType === ItemType_Client.INSIGHT_CASE) {
      getItemShareUrl({ successCallback: ({ url }) => shareItem({ ...sharing, itemUrl: url }) });
    } else if (hasLink()) shareItem({ ...link, ...sharing, itemIsrl });
  };
  const copyLink = () => {
    if (hasLink()) void copyAndTell(getShareUrl(link), t('case_link_copied_to_clipboard'));
    trackCase(CASE_GET_LINK, CLICKED);
  };
  const isMuted = Boolean(membership?.notificationsMuted);
  const toggleMuted = () => {
    if (!membership?.id) return;
    dispatch(
      itemMembershipActions.putItemMembershipNotificationsMuted(
        membership.id,
        !isMuted,
        itemIsrl.objectUuid ?? '',
      ),
    );
    trackCase(CASE_MUTE, CLICKED, { muted: !isMuted });
  };
  const copyCase = () => {
    const pressedOn = activeNavigationService.getCurrentRoute()?.key;
    dispatch(showProgressBar(getDetailPanel()));
    dispatch(
      itemActions.copyItem({
        itemIsrl,
        successCallback: (copy) => void openCopy(copy, pressedOn),
        failureCallback: ([error]) =>
          alertOkay(error?.title || t('copy_item_error_title'), error?.desc || t('copy_item_error_desc')),
        alwaysCallback: () => dispatch(hideProgressBar(getDetailPanel())),
      }),
    );
    trackCase(CASE_COPY, CLICKED);
  };

  return [
    isCollaboratorOrHigher && entry('edit_case', IconType.NOTE, edit, true),
    !isCollaboratorOrHigher && isSolved && entry('gift_impact_to_creator', IconType.GIFT, onGift, true),
    entry('share', IconType.SHARE, share, true),
    entry('get_item_link', IconType.LINK, copyLink),
    flags.CME && mayRedeemCme && entry('redeem_cme', IconType.CERTIFICATE, onRedeem),
    membership &&
      (isMuted
        ? entry('unmute_notifications', IconType.NOTIFS_ON, toggleMuted)
        : entry('mute_notifications', IconType.NOTIFS_OFF, toggleMuted)),
    flags.ITEM_COPY && entry('copy_case', IconType.COPY, copyCase),
  ].flatMap((one) => one || []);
};
