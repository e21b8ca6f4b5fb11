/*
 * Offers two buttons whose meaning turns on whether a photo has been chosen. Before that they are
 * choose and skip; afterwards they are continue and choose another.
 */
import { useState } from 'react';
import { t } from '@/base/strings';
import { useUserProfileImagePicker } from '@/features/profileEditor/useProfilePhotoPicker';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { PromptCard } from '@/ui/card/PromptCard';
import { useCurrentUser } from './useCurrentUser';

interface Props {
  onSkip(): void;
  onContinue(): void;
  onImageSelect?(url: string, extension: string | null): void;
}

/** Offers to choose a photo. Nobody has to wait for its upload. */
export const ProfileImageUploadPrompt = ({ onSkip, onContinue, onImageSelect }: Props) => {
  // Stays true once set, whatever becomes of the upload, so the user can go on even after a
  // failure.
  const [isChosen, setIsChosen] = useState(false);
  const [isUploading, setIsUploading] = useState(false);
  const { showImagePicker } = useUserProfileImagePicker({
    user: useCurrentUser(),
    onImageSelect: (url, extension) => {
      setIsChosen(true);
      setIsUploading(true);
      onImageSelect?.(url, extension);
    },
    // Frees the second button again, which is blocked during an upload so that a second photo
    // cannot be picked meanwhile. The first button stays usable all the time.
    onImageUploadAlways: () => setIsUploading(false),
  });
  return (
    <PromptCard>
      <Button
        title={t(isChosen ? 'continue_word' : 'select_picture_choose')}
        onPress={isChosen ? onContinue : showImagePicker}
        containerStyle={wide}
      />
      <Button
        type={ButtonClass.tertiary}
        title={t(isChosen ? 'select_picture_another' : 'skip_for_now')}
        isDisabled={isUploading}
        onPress={isChosen ? showImagePicker : onSkip}
      />
    </PromptCard>
  );
};

const wide = { width: '100%' } as const;
