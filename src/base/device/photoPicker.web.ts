import type { PickerOptions } from './photoPicker';

const accepted: Record<NonNullable<PickerOptions['mediaType']>, string> = {
  photo: 'image/*',
  video: 'video/*',
  mixed: 'image/*,video/*,application/pdf',
};

// A blob's address doesn't tell what it holds, so the extension stands behind it. The rest of a file's name may be a
// patient's, and addresses go out with messages.
const addressOf = (file: File) => `${URL.createObjectURL(file)}#${/\.\w+$/.exec(file.name)?.[0] ?? ''}`;

/**
 * The addresses of the picked files in the order of the dialog; null when the user has thought better of it. Browsers
 * know no limit but one, so there may be too many.
 */
export const pickMedia = ({
  selectionLimit = 1,
  mediaType = 'photo',
}: PickerOptions): Promise<string[] | null> =>
  new Promise((resolve) => {
    const input = document.createElement('input');
    const finish = (picked: string[] | null) => {
      input.remove();
      resolve(picked);
    };
    input.type = 'file';
    input.accept = accepted[mediaType];
    input.multiple = selectionLimit !== 1;
    input.hidden = true;
    input.addEventListener('cancel', () => finish(null));
    input.addEventListener('change', () => {
      const files = Array.from(input.files ?? []);
      finish(files.length > 0 ? files.map(addressOf) : null);
    });
    document.body.append(input);
    input.click();
  });
