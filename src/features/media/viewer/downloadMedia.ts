/*
 * Saves a file to the device, by one of two ways. Documents go straight to saveDocument, while
 * pictures and videos first need permission for the photos and then go to the gallery. The address
 * for access is fetched just before saving in both cases.
 */
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { saveDocument, saveToGallery } from '@/base/device/downloads';
import { requestPermission } from '@/base/device/permissions';
import { t } from '@/base/strings';
import { getExtFromUrl, getMimeTypeFromUrl, MEDIA_TYPE } from '@/models/media';
import { MainNavigationService } from '@/navigation/service';
import { showError } from '@/ui/overlay/failures';
import { kindOfUrl } from '../mediaKind';
import { getAccessUrl } from '../useAccessUrl';

interface Options {
  url: string;
  addAuth: boolean;
  /** Closes the viewer, to make room for the question about permissions. */
  leave(): void;
  onSuccess?(): void;
}

const askForPermission = () =>
  MainNavigationService.navigate('PermissionsModal', {
    title: t('media_download_permissions_title'),
    body: t('media_download_permissions_subtitle'),
  });

/** Goes on when the viewer is closed meanwhile. */
export const downloadMedia = async ({ url, addAuth, leave, onSuccess }: Options) => {
  // Read from the plain address, before anything is added for the login.
  const kind = { extension: getExtFromUrl(url), mimeType: getMimeTypeFromUrl(url) };
  const fetchAddress = async () => (addAuth ? getAccessUrl(url) : url);
  if (kindOfUrl(url) === MEDIA_TYPE.PDF) {
    const saving = fetchAddress().then((address) => saveDocument(address, kind));
    // A save that resolves to false ends quietly: neither onSuccess nor the error message follows.
    return saving.then(
      (isSaved) => isSaved && onSuccess?.(),
      () => showError(t('media_document_not_downloaded')),
    );
  }
  const answer = await requestPermission('photo');
  // Limited access is enough to go on.
  if (answer !== 'granted' && answer !== 'limited') {
    leave();
    // Waits for the viewer's closing transition, so that the question opens after it.
    setTimeout(askForPermission, DEFAULT_TRANSITION_ANIMATION_DURATION);
    return;
  }
  await saveToGallery(await fetchAddress(), kind).then(onSuccess, () => {});
};
