/*
 * Draws an icon and a caption with a switch at the end, for choosing whether to be anonymous. The
 * switch runs on the component's own state unless `anonymity` is given, and either way each flip
 * is reported with the new value.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { ICON_SIZE, Icon, IconType } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { CvnSwitch } from './CvnSwitch';

interface Props {
  onAnonymityPress?: (change: { updatedAnonymity: boolean }) => void;
  text?: string;
  /** Where the switch starts; later changes don't move it. */
  defaultAnonymity?: boolean;
  /** Where it stands, for whoever holds that themselves. */
  anonymity?: boolean;
  textSize?: TextClass;
  iconSize?: number;
  switchScale?: number;
  /**
   * Applied after the scaling, so it is scaled too: by default the switch moves 10 × 0.7 = 7
   * points.
   */
  switchTranslateX?: number;
  /**
   * Scaling doesn't change the space the switch takes in the layout; a negative margin gives back
   * some of the height.
   */
  switchMarginVertical?: number;
}

export const AnonymityToggle = ({
  onAnonymityPress,
  text = `${t('anonymous')}?`,
  defaultAnonymity = false,
  anonymity,
  textSize = TextClass.p3,
  iconSize = ICON_SIZE.BIG,
  switchScale = 0.7,
  switchTranslateX = 10,
  switchMarginVertical = -4,
}: Props) => {
  const [own, setOwn] = useState(defaultAnonymity);
  // `??` and not `||`, so that a given `false` counts and doesn't fall back to the own state.
  const isAnonymous = anonymity ?? own;

  // Flips what is shown, not `own`, which may differ while `anonymity` is given.
  const flip = () => {
    setOwn(!isAnonymous);
    onAnonymityPress?.({ updatedAnonymity: !isAnonymous });
  };

  return (
    <View style={styles.row}>
      <View style={styles.caption}>
        <Icon type={isAnonymous ? IconType.ANONYMOUS_TRUE : IconType.ANONYMOUS_FALSE} iconSize={iconSize} />
        <Text type={textSize} style={styles.text}>
          {text}
        </Text>
      </View>
      <CvnSwitch
        aria-label={text}
        value={isAnonymous}
        onValueChange={flip}
        style={{
          marginVertical: switchMarginVertical,
          transform: [{ scaleX: switchScale }, { scaleY: switchScale }, { translateX: switchTranslateX }],
        }}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  caption: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  text: { flexShrink: 1, marginLeft: spacingScale[2] },
});
