/*
 * Opens the photo picker when a screen asks for it and hands each chosen picture back through the
 * callback in the action. Permission comes first: a refusal ends in the prompt registered by the
 * screens, and the picker stays closed. What was picked is then cut to the selection limit, and
 * the user is told if anything was left out.
 */
import { call } from 'typed-redux-saga';
import { requestPermission } from '@/base/device/permissions';
import { pickMedia } from '@/base/device/photoPicker';
import { RN_PERMISSION_RESULTS, RN_PERMISSIONS } from '@/base/platform';
import { fill, t } from '@/base/strings';
import { getExtFromUrl } from '@/models/media';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { leading, type Watcher } from '@/runtime/watchers';
import { LAUNCH_IMAGE_GALLERY, type launchImageGallery } from './actions';

interface PermissionsPrompt {
  title: string;
  body: string;
}

/**
 * Until a screen has registered its dialog, a refusal passes without any prompt.
 */
let showPermissionsPrompt: (prompt: PermissionsPrompt) => void = () => {};

/** The dialog that leads to the system settings belongs to the screens, which register here how it opens. */
export const showPermissionsPromptWith = (show: typeof showPermissionsPrompt) => {
  showPermissionsPrompt = show;
};

function* _launchImageGallery({ payload }: ReturnType<typeof launchImageGallery>) {
  const { options, callback, onCancel } = payload;
  const answer = yield* call(requestPermission, RN_PERMISSIONS.PHOTO);
  // Limited access is enough, since the picker can still offer something.
  if (answer !== RN_PERMISSION_RESULTS.GRANTED && answer !== RN_PERMISSION_RESULTS.LIMITED) {
    showPermissionsPrompt({ title: t('image_permissions_title'), body: t('image_permissions_subtitle') });
    return;
  }
  const picked = yield* call(pickMedia, options);
  // Only a missing result counts as cancelling; an empty list calls neither callback.
  if (!picked) onCancel?.();
  // A limit of 0 stands for none.
  const taken = picked?.slice(0, options.selectionLimit || undefined) ?? [];
  for (const url of taken) callback(url, getExtFromUrl(url));
  // With a limit of 3 and 5 pictures picked, 3 are handed over and the alert names 3.
  if (picked && picked.length > taken.length)
    CvnAlertModal.alert(fill(t('media_too_many'), { '%d': taken.length }), '');
}

export const imageGallerySagas: Watcher[] = [leading(LAUNCH_IMAGE_GALLERY, _launchImageGallery)];
