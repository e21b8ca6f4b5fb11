import { useEffect, useState } from 'react';
import { fetchLocalCopy } from '@/base/device/downloads';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import type { ContentProps } from './contentProps';

const PDF = { extension: 'pdf', mimeType: 'application/pdf' };

/** The address of a copy on the device, which is kept for as long as the document is shown. */
export const useLocalDocument = ({ url, onLoad, onError }: ContentProps) => {
  const [uri, setUri] = useState<string>();
  const settle = useStableCallback((fetched?: string) => {
    setUri(fetched);
    (fetched ? onLoad : onError)();
  });
  useEffect(() => {
    let isShown = true;
    const fetching = fetchLocalCopy(url, PDF).catch(() => undefined);
    fetching.then((copy) => isShown && settle(copy?.uri));
    return () => {
      isShown = false;
      fetching.then((copy) => copy?.release());
    };
  }, [url, settle]);
  return uri;
};
