/*
 * Lets the user pick and upload media for a chat, view them and delete them. Deleting starts in
 * the viewer and passes a confirmation before the item is changed through the store. The functions
 * keep no state of their own and take what they need from the session.
 */
import { DEFAULT_IMAGE_PICKER_MEDIA_TYPE } from '@/base/settings';
import { t } from '@/base/strings';
import { chatActions } from '@/domain/chats/actions';
import { chatSelectors } from '@/domain/chats/selectors';
import { isStored } from '@/domain/chats/threads';
import { launchImageGallery } from '@/domain/media/actions';
import { uploadMedia } from '@/domain/media/upload';
import type { OnMediaPress } from '@/features/chatItems/chatItemProps';
import { openMediaViewer } from '@/features/media/openMediaViewer';
import { type ChatItem, ChatItemContentType_Client } from '@/models/chatItem';
import { DEFAULT_MEDIA_SELECTION_LIMIT } from '@/models/media';
import { MainNavigationService } from '@/navigation/service';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { showFailure, showSuccess } from '@/ui/overlay/failures';
import type { ChatSession } from './session';

/** A question takes one photo. The composer shows each upload, and that it failed; only the service knows why. */
export const pickMedia = ({ store, mediaOwner }: ChatSession, mode: ChatItemContentType_Client) =>
  store.dispatch(
    launchImageGallery(
      mode === ChatItemContentType_Client.QUESTION
        ? { selectionLimit: 1, mediaType: 'photo' }
        : { selectionLimit: DEFAULT_MEDIA_SELECTION_LIMIT, mediaType: DEFAULT_IMAGE_PICKER_MEDIA_TYPE },
      (urlOrigin, extension) =>
        uploadMedia({
          urlOrigin,
          extension,
          forChat: mediaOwner(),
          updateInStore: true,
          // The reasons for a failure are shown here, so the catch below merely keeps a rejected
          // promise from going unhandled.
          failureCallback: ({ errors }) => showFailure(errors),
        }).catch(() => {}),
    ),
  );

/** From the item as it is now: it may have been edited while the viewer was open. */
export const deleteChatMedia = (
  { store, chatUuid }: ChatSession,
  { id, clientGeneratedId }: ChatItem,
  url: string,
) => {
  const chatItem = chatSelectors.chatItemForId(store.getState(), { chatUuid, id, clientGeneratedId });
  if (!chatItem) return;
  // Entries are matched by their original url, whatever their key, and the store's own object
  // stays untouched.
  const media = Object.fromEntries(
    Object.entries(chatItem.media ?? {}).filter(([, { original }]) => original !== url),
  );
  const { message } = chatItem;
  // Without text or media nothing is left to show, so the item goes as a whole. One photo without
  // a message means deletion; with a message or a second photo the item is updated instead.
  if (!message && Object.keys(media).length === 0) {
    store.dispatch(chatActions.deleteChatItem({ chatUuid, chatItem }));
  } else if (isStored(chatItem)) {
    store.dispatch(chatActions.updateChatItem({ chatUuid, itemId: chatItem.id, data: { message, media } }));
  } else {
    // An item that is not stored is changed in the store alone, and media and mediaItems have to
    // lose the url together.
    const mediaItems = chatItem.mediaItems?.filter(({ original }) => original !== url);
    store.dispatch(chatActions.updateItem(chatUuid, { ...chatItem, media, mediaItems }));
  }
};

const confirmDeletion = (onConfirm: () => void) =>
  CvnAlertModal.alert(t('chat_delete_media_title'), '', [
    { title: t('cancel'), type: ButtonClass.secondary, onPress: CvnAlertModal.dismiss },
    {
      title: t('delete'),
      type: ButtonClass.destructive,
      onPress: () => {
        CvnAlertModal.dismiss();
        onConfirm();
      },
    },
  ]);

export const viewMedia = (
  session: ChatSession,
  ...[mediaUrls, selectedIndex, chatItem, showImageModalDeleteButton]: Parameters<OnMediaPress>
) =>
  openMediaViewer({
    mediaUrls,
    selectedIndex,
    showImageModalDeleteButton,
    // The index is ignored, because the item may hold other media by now, while the url still
    // finds the right one.
    onDeletePress: (_index, url) =>
      confirmDeletion(() => {
        deleteChatMedia(session, chatItem, url);
        MainNavigationService.goBack();
      }),
    onDownloadSuccess: () => showSuccess(t('download_complete')),
  });
