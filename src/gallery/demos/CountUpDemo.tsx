import { useState } from 'react';
import { ScrollView } from 'react-native';
import { getRandom } from '@/base/numbers';
import { useCountUp } from '@/ui/motion/useCountUp';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { ValueField } from './ValueField';

/** In seconds. */
const DEFAULT_DURATION = 2.5;

const anyNumber = () => getRandom(0, 1000);

export const CountUpDemo = () => {
  const [end, setEnd] = useState(anyNumber);
  const [duration, setDuration] = useState(DEFAULT_DURATION);
  const shown = useCountUp(end, { duration: duration * 1000 });
  return (
    <ScrollView>
      <ValueField label="End value:" placeholder="Target" onChange={(typed = anyNumber()) => setEnd(typed)} />
      <ValueField
        label="Animation duration (sec):"
        placeholder="Duration"
        onChange={(typed = DEFAULT_DURATION) => setDuration(typed)}
      />
      <Text type={TextClass.p1}>{Math.round(shown)}</Text>
    </ScrollView>
  );
};
