/*
 * Sets `AnonymityToggle` in a padded box with smaller text, icon and switch, and turns the change
 * object it reports into a plain boolean for `onChange`. It keeps no state of its own: where the
 * switch stands is worked out in the toggle.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { TextClass } from '@/ui/text/textClasses';
import { AnonymityToggle } from './AnonymityToggle';

interface Props {
  text: string;
  defaultAnonymity?: boolean;
  isAnonymous?: boolean;
  onChange(isAnonymous: boolean): void;
  style?: StyleProp<ViewStyle>;
}

/** The small form of the switch, as the last line of a card. */
export const AnonymityFooter = ({ onChange, style, ...rest }: Props) => (
  <View style={[styles.footer, style]}>
    <AnonymityToggle
      {...rest}
      onAnonymityPress={({ updatedAnonymity }) => onChange(updatedAnonymity)}
      textSize={TextClass.p5}
      iconSize={20}
      switchScale={0.6}
      switchTranslateX={16}
      switchMarginVertical={-3}
    />
  </View>
);

const styles = StyleSheet.create({
  footer: { paddingHorizontal: spacingScale.standard, paddingVertical: spacingScale[2] },
});
