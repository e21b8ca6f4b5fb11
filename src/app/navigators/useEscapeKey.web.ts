import { useEffect } from 'react';
import { MainNavigationService } from '@/navigation/service';

/** Dialogs and menus take the key first; what is left to it are the modal screens with a close button. */
const onKeyDown = (event: KeyboardEvent) => {
  if (event.key !== 'Escape' || event.defaultPrevented || event.isComposing) return;
  if (MainNavigationService.isModalPresentation()) MainNavigationService.goBack();
};

export const useEscapeKey = () => {
  useEffect(() => {
    document.addEventListener('keydown', onKeyDown);
    return () => document.removeEventListener('keydown', onKeyDown);
  }, []);
};
