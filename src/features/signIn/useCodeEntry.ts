import { useEffect, useRef, useState } from 'react';
import { useSyncedRef } from '@/ui/hooks/refs';

export const CODE_LENGTH = 6;

interface Attempt {
  /** False once another code stands there: a refusal of this one is then of no interest any more. */
  isStillShown(): boolean;
  finish(): void;
}

interface Options {
  initialCode?: string;
  isEnabled?: boolean;
  /** In ms, from the last digit until the code is submitted. */
  delay?: number;
  submit(code: string, attempt: Attempt): void;
}

/**
 * Submits each complete code by itself, one after the other. A code that was refused is not sent again until it
 * was changed; one that was corrected during the request goes out right after it.
 */
export const useCodeEntry = ({ initialCode = '', isEnabled = true, delay = 0, submit }: Options) => {
  const [code, setCode] = useState(initialCode);
  const [isBusy, setIsBusy] = useState(false);
  const submitted = useRef<string>(undefined);
  const latest = useSyncedRef({ code, submit });

  useEffect(() => {
    if (isBusy || !isEnabled || code.length !== CODE_LENGTH || code === submitted.current) return;
    const timer = setTimeout(() => {
      submitted.current = code;
      setIsBusy(true);
      latest.current.submit(code, {
        isStillShown: () => latest.current.code === code || latest.current.code.length !== CODE_LENGTH,
        finish: () => setIsBusy(false),
      });
    }, delay);
    return () => clearTimeout(timer);
  }, [code, isBusy, isEnabled, delay, latest]);

  return {
    isBusy,
    takeCode: (typed: string) => {
      if (!isBusy) submitted.current = undefined;
      setCode(typed);
    },
  };
};
