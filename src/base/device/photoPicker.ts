import { launchImageLibraryAsync, type MediaType } from 'expo-image-picker';

export interface PickerOptions {
  selectionLimit?: number;
  mediaType?: 'photo' | 'video' | 'mixed';
}

const kinds: Record<NonNullable<PickerOptions['mediaType']>, MediaType[]> = {
  photo: ['images'],
  video: ['videos'],
  mixed: ['images', 'videos'],
};

/** The addresses of the picked files in the order of the picker; null when the user has thought better of it. */
export const pickMedia = async ({
  selectionLimit = 1,
  mediaType = 'photo',
}: PickerOptions): Promise<string[] | null> => {
  const { canceled, assets } = await launchImageLibraryAsync({
    mediaTypes: kinds[mediaType],
    selectionLimit,
    allowsMultipleSelection: selectionLimit !== 1,
    orderedSelection: true,
  });
  return canceled ? null : assets.map(({ uri }) => uri);
};
