/*
 * Draws the app's standard button as three nested views: a wrapper that places it, a touchable
 * that takes the press and casts the shadow, and a face that carries colour and content. The type
 * picks a look from a table, and the look, the disabled state and the caller's props together
 * decide the title colour, the face and the height. The body derives these values first and the
 * returned tree merely applies them.
 */
import type { ReactNode } from 'react';
import {
  ActivityIndicator,
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { spacingScale } from '@/base/spacing';
import { PlainText } from '@/ui/text/PlainText';
import { TextClass } from '@/ui/text/textClasses';
import { BORDER_RADIUS_DEFAULT } from '@/ui/theme/borders';
import { commonStyles } from '@/ui/theme/commonStyles';
import { gradientStyle } from '@/ui/theme/gradient';
import type { Gradient } from '@/ui/theme/themes';
import { useThemeAndThemeOptionIsDark } from '@/ui/theme/useTheme';
import {
  BORDER_CONTAINER_RADIUS,
  BUTTON_DEFAULT_HEIGHT,
  ButtonBorderRounding,
  ButtonClass,
  bareLook,
  buttonLooks,
} from './buttonClasses';

export interface ButtonProps {
  title?: string;
  type?: ButtonClass;
  onPress?: () => void;
  /**
   * Blocks presses and takes away the gradient and the shadow.
   */
  isDisabled?: boolean;
  /**
   * Blocks presses too, but keeps the colours of an enabled button and puts a spinner in place of
   * the content.
   */
  isLoading?: boolean;
  /** Replaces the gradient of the classes that have one. */
  gradient?: Gradient;
  borderRounding?: ButtonBorderRounding;
  textClass?: TextClass;
  textIsBold?: boolean;
  textStyle?: StyleProp<TextStyle>;
  icon?: () => ReactNode;
  /** Stands in place of the title and the icon. */
  children?: ReactNode;
  /** For the wrapper, the touchable and the face alike, so that a width reaches all three. */
  containerStyle?: StyleProp<ViewStyle>;
  outerStyle?: StyleProp<ViewStyle>;
  innerStyle?: StyleProp<ViewStyle>;
}

export const Button = ({
  title,
  type = ButtonClass.primary,
  onPress,
  isDisabled = false,
  isLoading = false,
  gradient,
  borderRounding = ButtonBorderRounding.EXTRA,
  textClass = TextClass.p3,
  textIsBold = true,
  textStyle,
  icon,
  children,
  containerStyle,
  outerStyle,
  innerStyle,
}: ButtonProps) => {
  const { theme, isDark } = useThemeAndThemeOptionIsDark();
  const { colors } = theme;
  // The type may come from data, so a value outside the table must not break the drawing.
  const look = buttonLooks[type] ?? bareLook;
  // Used in the test IDs alone; without a title they end in a bare hyphen.
  const id = title ?? '';

  // A disabled title turns grey in the dark theme, and for tertiary in the light one too, as that
  // type has no face to show the state. A disabled primary button in the light theme keeps its
  // white title on the flat face.
  const titleColor = isDisabled && (isDark || type === ButtonClass.tertiary) ? 'placeholder' : look.title;
  const label = title ? (
    <PlainText
      type={textClass}
      isBold={textIsBold}
      style={[styles.title, { color: colors[titleColor] }, textStyle]}
    >
      {title}
    </PlainText>
  ) : null;
  // An icon is called as a function, so it is not built at all when children are given.
  const content = children ?? (
    <>
      {icon?.()}
      {label}
    </>
  );

  // A caller's gradient replaces one that the look already has; it does not give one to a look
  // without, such as secondary.
  const faceGradient = !isDisabled && look.gradient ? (gradient ?? colors[look.gradient]) : undefined;
  // Secondary stays white when disabled because its own face comes first. Primary falls to the
  // `disabled` colour, and tertiary gets no face in either state.
  const flatFace = look.face ?? (look.gradient && isDisabled ? 'disabled' : undefined);
  const hasFace = Boolean(faceGradient || flatFace);
  // An explicit height must switch off the standard minimum: with `{ height: 36 }` a minimum of 50
  // would still win. `outerStyle` is not consulted, as it reaches the wrapper alone.
  const { height } = StyleSheet.flatten([containerStyle, innerStyle]) ?? {};
  // Shared by touchable and face, so that shadow, underlay and face have the same outline. The
  // extra radius of 25 is half the standard height of 50, which makes the ends full half circles.
  const shape = [
    !look.fitsContent && height === undefined && styles.button,
    {
      borderRadius:
        borderRounding === ButtonBorderRounding.EXTRA ? BORDER_CONTAINER_RADIUS : BORDER_RADIUS_DEFAULT,
    },
  ];

  // While loading, the title is not drawn, so the label must supply the name. The pressed face
  // turns slightly transparent, which lets the touchable's underlay show through. On the face,
  // later styles win, so `innerStyle` has the last word.
  return (
    <View style={[styles.wrapper, containerStyle, outerStyle]}>
      <Pressable
        role="button"
        aria-label={isLoading ? title : undefined}
        aria-busy={isLoading || undefined}
        disabled={isDisabled || isLoading}
        onPress={() => onPress?.()}
        testID={`button-touchable-${id}`}
        style={({ pressed }) => [
          shape,
          hasFace && !isDisabled && commonStyles.noOffsetBoxShadow,
          containerStyle,
          pressed && look.underlay && { backgroundColor: colors[look.underlay] },
        ]}
      >
        {({ pressed }) => (
          <View
            testID={faceGradient && `button-gradient-${id}`}
            style={[
              styles.face,
              shape,
              !children && styles.titled,
              !children && !look.fitsContent && !containerStyle && styles.roomy,
              look.isOutlined && !isLoading && !children && [styles.outline, { borderColor: colors.blue }],
              flatFace && { backgroundColor: colors[flatFace] },
              faceGradient && gradientStyle(faceGradient),
              pressed && styles.pressed,
              containerStyle,
              innerStyle,
            ]}
          >
            {isLoading ? (
              <ActivityIndicator
                aria-hidden
                color={colors.white}
                testID={look.isOutlined ? undefined : `button-activity-indicator-${id}`}
              />
            ) : (
              content
            )}
          </View>
        )}
      </Pressable>
    </View>
  );
};

const styles = StyleSheet.create({
  wrapper: { alignSelf: 'center', alignItems: 'center', justifyContent: 'center' },
  // Higher where a long title or a large font takes several lines.
  button: { minHeight: BUTTON_DEFAULT_HEIGHT },
  face: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacingScale[3],
  },
  titled: { paddingVertical: spacingScale[1], gap: spacingScale[2] },
  // Where no width is given, the round ends need room beside the title.
  roomy: { paddingHorizontal: spacingScale[6] },
  title: { flexShrink: 1, minWidth: 0, textAlign: 'center' },
  outline: {
    borderRadius: BORDER_CONTAINER_RADIUS,
    borderWidth: 0.5,
  },
  pressed: { opacity: 0.85 },
});
