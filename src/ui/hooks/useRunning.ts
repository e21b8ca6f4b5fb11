import { useCallback, useState } from 'react';

/**
 * What something runs for, and how to begin it, which gives how to end it. A newer run takes the place of the one
 * before, which may hang: the end of that one changes nothing any more.
 */
export const useRunning = <Purpose extends object | true = true>(atFirst?: Purpose) => {
  const [running, setRunning] = useState(atFirst && { purpose: atFirst });
  const begin = useCallback((purpose: Purpose) => {
    const own = { purpose };
    setRunning(own);
    return () => setRunning((current) => (current === own ? undefined : current));
  }, []);
  return [running?.purpose, begin] as const;
};
