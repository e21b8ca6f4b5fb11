import type { ReactNode } from 'react';
import { MainNavigationService } from '@/navigation/service';

export interface MediaViewerParams {
  /** Empty entries are left out. */
  mediaUrls: readonly (string | null | undefined)[];
  /** A position in `mediaUrls` as they are given. */
  selectedIndex?: number;
  /** Off for files that need no login. */
  addAuth?: boolean;
  showImageModalDownloadButton?: boolean;
  showImageModalDeleteButton?: boolean;
  /** The viewer stays open: whoever removes the file closes it. */
  onDeletePress?(index: number, url: string): void;
  onDownloadSuccess?(): void;
  onClose?(): void;
  renderHeaderLeft?(index: number): ReactNode;
  renderFooterLeft?(index: number): ReactNode;
  renderFooterMiddle?(index: number): ReactNode;
}

declare module '@/navigation/params' {
  interface RouteParams {
    ViewMediaModal: MediaViewerParams;
  }
}

export const openMediaViewer = (params: MediaViewerParams) =>
  MainNavigationService.navigate('ViewMediaModal', params);
