import { StyleSheet } from 'react-native';
import { useSelector, useStore } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS } from '@/base/analytics';
import { CREATE_CASE_MUTE } from '@/base/analyticsEvents';
import { t } from '@/base/strings';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { inboxSelectors } from '@/domain/inbox/selectors';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { useItemSharing } from '@/features/sharing/useItemSharing';
import type { ISRL } from '@/models/isrl';
import { onFailure } from '@/runtime/callbacks';
import type { AppState } from '@/runtime/store/state';
import { DEFAULT_HIT_SLOP } from '@/ui/dimensions';
import { ICON_SIZE, Icon, IconType } from '@/ui/icons/Icon';
import { TextInput } from '@/ui/input/TextInput';
import { endsInDots } from '@/ui/motion/webStyles';
import { showFailure, showSuccess } from '@/ui/overlay/failures';
import { CvnTooltip } from '@/ui/tooltip/CvnTooltip';
import { type MenuRow, MoreMenu } from '@/ui/tooltip/MoreMenu';
import { useWorkspaceTrack } from './analytics';
import { titleOfCase, useCaseTitle } from './useCaseTitle';

interface OfCase {
  itemIsrl: ISRL;
}

const PUBLISHED = 'This item has been published.';

/** Title, link and editor are for the authors of a case. A discussion has none of them. */
const useIsAuthor = (itemIsrl: ISRL) =>
  useSelector(
    (state: AppState) =>
      !itemSettingSelectors.isDiscussion(state, { itemIsrl }) &&
      Boolean(itemSettingSelectors.isCollaboratorOrHigher(state, { itemIsrl })),
  );

export const HeaderTitleField = ({ itemIsrl }: OfCase) => {
  const { value, onChangeText, onBlur } = useCaseTitle(itemIsrl);
  const isAuthor = useIsAuthor(itemIsrl);
  const isDiscussion = useSelector((state: AppState) =>
    itemSettingSelectors.isDiscussion(state, { itemIsrl }),
  );
  const inboxTitle = useSelector((state: AppState) => inboxSelectors.itemTitle(state, { itemIsrl }));
  return (
    <TextInput
      isBold
      selectTextOnFocus
      aria-label={t('title')}
      value={value || (isDiscussion && inboxTitle) || ''}
      placeholder={isDiscussion ? '' : t('untitled')}
      readOnly={!isAuthor}
      returnKeyType="done"
      onChangeText={onChangeText}
      onBlur={isAuthor ? onBlur : undefined}
      textStyle={[styles.titleText, endsInDots]}
      style={styles.title}
    />
  );
};

interface MenuProps extends OfCase {
  isEditorOpen: boolean;
  onToggleEditor(): void;
  onReport(): void;
}

const useMenuRows = ({ itemIsrl, isEditorOpen, onToggleEditor, onReport }: MenuProps) => {
  const { dispatch, getState } = useStore<AppState>();
  const trackEvent = useWorkspaceTrack(itemIsrl);
  const { ITEM_EDIT } = useFeatureFlags({ itemIsrl });
  const isAuthor = useIsAuthor(itemIsrl);
  const isDiscussion = useSelector((state: AppState) =>
    itemSettingSelectors.isDiscussion(state, { itemIsrl }),
  );
  const membership = useSelector((state: AppState) =>
    itemSettingSelectors.myItemMembership(state, { itemIsrl }),
  );
  const { copyLink, share } = useItemSharing(itemIsrl, 'create_case');

  const muted = !membership?.notificationsMuted;
  const toggleMuting = () => {
    if (!membership?.id) return;
    const { id, itemObjectId, itemClassId } = membership;
    const confirm = () => showSuccess(`Notifications ${muted ? 'muted' : 'unmuted'}`);
    dispatch(
      itemMembershipActions.putItemMembershipNotificationsMuted(
        id,
        muted,
        itemObjectId,
        itemClassId,
        confirm,
        onFailure(showFailure),
      ),
    );
    trackEvent(CREATE_CASE_MUTE, ANALYTICS_ACTION_EVENTS.CLICKED, { muted });
  };

  const rows: MenuRow[] = [];
  if (isAuthor && ITEM_EDIT) {
    rows.push(
      isEditorOpen
        ? ['view_conversation', IconType.CHAT, onToggleEditor]
        : ['edit_item_details', IconType.NOTE, onToggleEditor],
    );
  }
  if (isAuthor)
    rows.push(
      ['copy_link', IconType.LINK, copyLink],
      ['share', IconType.SHARE, () => share(titleOfCase(getState(), itemIsrl))],
    );
  if (membership && !isDiscussion) rows.push(['report', IconType.FLAG, onReport]);
  if (membership) {
    rows.push(
      muted
        ? ['mute_notifications', IconType.NOTIFS_OFF, toggleMuting]
        : ['unmute_notifications', IconType.NOTIFS_ON, toggleMuting],
    );
  }
  return rows;
};

export const HeaderButtons = (props: MenuProps) => {
  const { itemIsrl } = props;
  const rows = useMenuRows(props);
  const isPublished = useSelector(
    (state: AppState) =>
      !itemSettingSelectors.isDraft(state, { itemIsrl }) &&
      // Only its members read it.
      !itemSettingSelectors.isDiscussion(state, { itemIsrl }),
  );
  return (
    <>
      {isPublished && (
        <CvnTooltip
          body={PUBLISHED}
          pressableCompProps={{ 'aria-label': t('published'), hitSlop: DEFAULT_HIT_SLOP }}
        >
          <Icon type={IconType.GLOBE} iconSize={ICON_SIZE.MEDIUM} />
        </CvnTooltip>
      )}
      {rows.length > 0 && <MoreMenu rows={rows} />}
    </>
  );
};

const styles = StyleSheet.create({
  // As wide as the header lets it be.
  title: { width: 600, maxWidth: '100%' },
  titleText: { textAlign: 'center' },
});
