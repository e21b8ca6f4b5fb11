import { useEffect, useState } from 'react';
import { captureException } from '@/base/reports';

/** What the device answers to a question that is put once; nothing until then. */
export const useAsked = <Answer>(ask: () => Promise<Answer>) => {
  const [answer, setAnswer] = useState<Answer>();
  useEffect(() => {
    ask().then(setAnswer, (error) => captureException(error, { level: 'warning' }));
  }, [ask]);
  return answer;
};
