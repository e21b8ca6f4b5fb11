import { useEffect, useRef, useState } from 'react';
import type { ServiceError } from '@/base/apiErrors';
import { t } from '@/base/strings';
import { useSyncedRef } from '@/ui/hooks/refs';

export const CODE_LENGTH = 6;

interface Attempt {
  /** Gives whether to tell of it: once another code stands there, the failure of this one is of no interest any more. */
  fail(errors?: readonly ServiceError[]): boolean;
  finish(): void;
}

interface Options {
  initialCode?: string;
  isEnabled?: boolean;
  /** In ms, from the last digit until the code is submitted. */
  delay?: number;
  submit(code: string, attempt: Attempt): void;
}

/** Where no service answered, the app's own words stand in the place of a reason. */
const isRefusal = (errors: readonly ServiceError[] = []) =>
  errors.every(({ desc }) => desc !== t('request_error_desc'));

/**
 * Submits each complete code by itself, one after the other; one that was corrected during the request goes out right
 * after it. A code that was refused is not sent again until it was changed; one that never arrived is, once it is given
 * again.
 */
export const useCodeEntry = ({ initialCode = '', isEnabled = true, delay = 0, submit }: Options) => {
  const [entry, setEntry] = useState({ code: initialCode });
  const [isBusy, setIsBusy] = useState(false);
  const submitted = useRef<typeof entry>(undefined);
  const refused = useRef<string>(undefined);
  const latest = useSyncedRef({ code: entry.code, submit });

  useEffect(() => {
    const { code } = entry;
    if (isBusy || !isEnabled || code.length !== CODE_LENGTH) return;
    if (entry === submitted.current || code === refused.current) return;
    const timer = setTimeout(() => {
      submitted.current = entry;
      setIsBusy(true);
      latest.current.submit(code, {
        fail: (errors) => {
          if (isRefusal(errors)) refused.current = code;
          return latest.current.code === code || latest.current.code.length !== CODE_LENGTH;
        },
        finish: () => setIsBusy(false),
      });
    }, delay);
    return () => clearTimeout(timer);
  }, [entry, isBusy, isEnabled, delay, latest]);

  return {
    isBusy,
    takeCode: (code: string) => {
      if (code !== refused.current) refused.current = undefined;
      // A phone tells of a digit twice that is typed over itself.
      setEntry((before) => (isBusy && code === before.code ? before : { code }));
    },
  };
};
