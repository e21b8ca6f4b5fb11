import { type ReactNode, useState } from 'react';
import { Button } from '@/ui/button/Button';
import { OverlayWindowContext } from '@/ui/dialog/CvnOverlay';
import { InPlace } from '@/ui/dialog/InPlace';
import type { DialogRoute } from '@/ui/dialog/useClosing';
import { LayerLevel } from '@/ui/hooks/layers';
import { useLayer } from '@/ui/hooks/useLayer';
import { Fill } from './frames';

/**
 * Keeps a dialog inside the preview, and lets Escape close it. Some wait for an answer that a story's store never
 * gives, and would lock the whole gallery.
 */
export const AsDialog = ({ draw }: { draw(navigation: DialogRoute['navigation']): ReactNode }) => {
  const [isOpen, setIsOpen] = useState(true);
  const goBack = () => setIsOpen(false);
  useLayer({ isActive: isOpen, level: LayerLevel.WINDOW, onEscape: goBack });
  if (!isOpen) return <Button title="Open again" onPress={() => setIsOpen(true)} />;
  return (
    <OverlayWindowContext value={InPlace}>
      <Fill>{draw({ canGoBack: () => true, goBack })}</Fill>
    </OverlayWindowContext>
  );
};
