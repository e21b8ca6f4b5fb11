/*
 * Shows a rolling number beside an icon, with a field to set it and a button to spin it. Value and
 * duration are separate states because a spin borrows both for a moment and then puts them back.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getNumberWithEqualDigits, getRandom } from '@/base/numbers';
import { spacingScale } from '@/base/spacing';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { Icon, IconType } from '@/ui/icons/Icon';
import { RollingNumber } from '@/ui/motion/RollingNumber';
import { ValueField } from './ValueField';

const DURATION = 250;
/**
 * Half, so that the way out and the way back take 125 ms each and 250 ms together.
 */
const SPIN_DURATION = DURATION / 2;

/**
 * Gives the first value, and also steps in when the field hands over undefined.
 */
const anyNumber = () => getRandom(0, 1000);

export const TickerDemo = () => {
  const [value, setValue] = useState(anyNumber);
  const [duration, setDuration] = useState(DURATION);

  /** All digits roll away and come back. */
  const spin = () => {
    setDuration(SPIN_DURATION);
    setValue(getNumberWithEqualDigits(value) ?? value);
    // Here value is still the one from the render that was pressed, so the timer restores the
    // number from before the spin.
    setTimeout(() => setValue(value), SPIN_DURATION);
    setTimeout(() => setDuration(DURATION), DURATION);
  };

  return (
    <View style={styles.column}>
      <ValueField placeholder="Ticker value" onChange={(typed = anyNumber()) => setValue(typed)} />
      <Button title="Spin" type={ButtonClass.BORDERED} onPress={spin} outerStyle={styles.spin} />
      <View style={styles.row}>
        <View style={styles.symbol}>
          <Icon type={IconType.CVN_SYMBOL} iconSize={18} />
        </View>
        <RollingNumber value={value} duration={duration} />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  column: { alignItems: 'center' },
  spin: { marginBottom: 2 * spacingScale.standard },
  row: { flexDirection: 'row' },
  symbol: { marginTop: 6, marginEnd: 4 },
});
