/*
 * Draws a gradient button with a one-line label and the impact beside it, both in the same white
 * and text class, while the caller decides the wording, gradient and height.
 */
import { spacingScale } from '@/base/spacing';
import { Button } from '@/ui/button/Button';
import { ImpactValue } from '@/ui/impact/ImpactValue';
import { Text } from '@/ui/text/Text';
import type { TextClass } from '@/ui/text/textClasses';
import type { Gradient } from '@/ui/theme/themes';
import { useTheme } from '@/ui/theme/useTheme';

interface Props {
  label: string;
  /** Follows the label, unless it is 0. */
  impact: number;
  gradient: Gradient;
  height: number;
  textClass: TextClass;
  onPress(): void;
}

/** Says what the user can do or gain in a case. */
export const EntryButton = ({ label, impact, gradient, height, textClass, onPress }: Props) => {
  const { white } = useTheme().colors;
  // The impact is compared with 0, as `impact &&` would hand a bare 0 to React Native to render
  // outside a text. A negative impact is shown too.
  return (
    <Button gradient={gradient} onPress={onPress} innerStyle={{ height, gap: spacingScale[1] }}>
      <Text type={textClass} isBold numberOfLines={1} style={{ color: white }}>
        {label}
      </Text>
      {impact !== 0 && (
        <ImpactValue val={impact} textClass={textClass} isBold textColor={white} symbolColor={white} />
      )}
    </Button>
  );
};
