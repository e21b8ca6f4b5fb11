import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { saveToGallery } from '@/base/device/downloads';
import { requestPermission } from '@/base/device/permissions';
import { t } from '@/base/strings';
import { getExtFromUrl, getMimeTypeFromUrl } from '@/models/media';
import { MainNavigationService } from '@/navigation/service';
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
  const answer = await requestPermission('photo');
  if (answer !== 'granted' && answer !== 'limited') {
    leave();
    setTimeout(askForPermission, DEFAULT_TRANSITION_ANIMATION_DURATION);
    return;
  }
  const kind = { extension: getExtFromUrl(url), mimeType: getMimeTypeFromUrl(url) };
  await saveToGallery(addAuth ? await getAccessUrl(url) : url, kind).then(onSuccess, () => {});
};
