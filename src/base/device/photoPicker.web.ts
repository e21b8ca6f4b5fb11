import type { PickerOptions } from './photoPicker';

const accepted: Record<NonNullable<PickerOptions['mediaType']>, string> = {
  photo: 'image/*',
  video: 'video/*',
  mixed: 'image/*,video/*,application/pdf',
};

/** By the content of a photo, whose name may end in anything, or in nothing. */
const extensionOf = async (file: File) => {
  const [first, second] = new Uint8Array(await file.slice(0, 2).arrayBuffer());
  if (first === 0xff && second === 0xd8) return '.jpg';
  if (first === 0x89 && second === 0x50) return '.png';
  return /\.\w+$/.exec(file.name)?.[0] ?? '';
};

// A blob's address doesn't tell what it holds, so the extension stands behind it. The rest of a file's name may be a
// patient's, and addresses go out with messages.
const addressOf = async (file: File) => `${URL.createObjectURL(file)}#${await extensionOf(file)}`;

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
    const finish = (picked: Promise<string[]> | null) => {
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
      finish(files.length > 0 ? Promise.all(files.map(addressOf)) : null);
    });
    document.body.append(input);
    input.click();
  });
