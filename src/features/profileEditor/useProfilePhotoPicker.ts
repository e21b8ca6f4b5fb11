/*
 * Takes a photo from the gallery, shows it through the store before it has been uploaded, uploads
 * it and then saves its url to the profile. The url in the store also marks which pick is current:
 * after each wait, a result counts only while that url is still the picked one. A failed upload or
 * save puts the stored photo back and reports the reason. The progress bar spans both upload and
 * save.
 */
import { useStore } from 'react-redux';
import type { ServiceError } from '@/base/apiErrors';
import { canDraw } from '@/base/device/mediaProcessing';
import { captureException } from '@/base/reports';
import { t } from '@/base/strings';
import { launchImageGallery } from '@/domain/media/actions';
import { type UploadOptions, uploadMedia } from '@/domain/media/upload';
import { myUserActions } from '@/domain/myUser/actions';
import { profileActions } from '@/domain/profile/actions';
import { profileSelectors } from '@/domain/profile/selectors';
import type { MediaItem } from '@/models/media';
import { API_FIELDS, User } from '@/models/user';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import { showError } from '@/ui/overlay/failures';

/** In milliseconds. The service fetches the photo and makes its smaller sizes. */
const SAVE_TIMEOUT = 30_000;

/**
 * The two shapes let a caller that finds no media treat the reason as a string without another
 * check.
 */
type Upload = [media: MediaItem, reason?: undefined] | [media: undefined, reason: string];

/** Uploads a file and gives what became of it, or why not; never rejects. */
export const useUploadMedia =
  () =>
  async (options: UploadOptions): Promise<Upload> => {
    try {
      // The await has to be inside the try, or a rejection would pass by the catch below.
      return [await uploadMedia(options)];
    } catch (reason) {
      // Only a non-empty string is passed on as the reason. An Error object, for one, is replaced
      // by the general text.
      return [undefined, typeof reason === 'string' && reason ? reason : t('media_upload_error')];
    }
  };

interface ProfilePhotoPickerOptions {
  /** The signed-in user. */
  user: User;
  onLaunch?(): void;
  onCancel?(): void;
  onImageSelect?(url: string, extension: string | null): void;
  onImageUploadSuccess?(url: string): void;
  onImageUploadFailure?(message: string): void;
  /** After the upload, whatever became of it. */
  onImageUploadAlways?(): void;
}

/** Lets the user pick a new profile photo, and shows it everywhere while it is uploaded and saved. */
export const useUserProfileImagePicker = ({
  user,
  onLaunch,
  onCancel,
  onImageSelect,
  onImageUploadSuccess,
  onImageUploadFailure,
  onImageUploadAlways,
}: ProfilePhotoPickerOptions) => {
  // The store itself, not a selected value: save has to read the state as it is after its waits.
  const { dispatch, getState } = useStore<AppState>();
  const upload = useUploadMedia();

  const giveUp = (reason: string) => {
    // The url comes from the user as it was when the picker was launched.
    dispatch(profileActions.optimisticallyUpdateProfilePhoto(User.getProfilePhotoUrl(user)));
    onImageUploadFailure?.(reason);
    showError(t('edit_profile_photo_error'), reason);
    captureException(new Error('Profile image upload failed'), {
      level: 'warning',
      errors: [{ title: reason }] satisfies ServiceError[],
    });
  };

  const save = async (urlOrigin: string, extension: string | null) => {
    // Read once before the first wait, so that the bar is hidden on the same panel it was shown
    // on.
    const panel = getDetailPanel();
    const finish = () => dispatch(hideProgressBar(panel));
    // Meanwhile the user may have picked another photo, or somebody else may have signed in.
    const isWanted = () => profileSelectors.getOptimisticProfilePhoto(getState()) === urlOrigin;
    // Comes before anything is shown, so leaving here has nothing to undo. onImageUploadAlways
    // isn't called in this case.
    if (!(await canDraw(urlOrigin))) {
      onImageUploadFailure?.(t('photo_not_drawable'));
      return showError(t('edit_profile_photo_error'), t('photo_not_drawable'));
    }
    dispatch(showProgressBar(panel));
    // Has to come before the upload, because isWanted compares against this url.
    dispatch(profileActions.optimisticallyUpdateProfilePhoto(urlOrigin));
    onImageSelect?.(urlOrigin, extension);

    const [media, reason] = await upload({ urlOrigin, extension });
    // An outdated result is dropped without a word of success or failure, whether the upload
    // worked or not. Only the bar and the closing callback remain to be dealt with.
    if (!isWanted()) {
      finish();
    } else if (media) {
      const url = media.original ?? '';
      dispatch(
        myUserActions.updateUser({
          userDict: { [API_FIELDS.UPDATED_PHOTO_URL]: url },
          timeout: SAVE_TIMEOUT,
          // Checked again, as another photo may have been picked while the save was under way.
          failureCallback: ({ errors }) => isWanted() && giveUp(errors[0]?.title ?? ''),
          alwaysCallback: finish,
        }),
      );
      // Tells of the upload alone. The save may still fail, and then onImageUploadFailure follows.
      onImageUploadSuccess?.(url);
    } else {
      giveUp(reason);
      finish();
    }
    onImageUploadAlways?.();
  };

  return {
    showImagePicker: () => {
      onLaunch?.();
      dispatch(launchImageGallery({ mediaType: 'photo' }, save, onCancel));
    },
  };
};
