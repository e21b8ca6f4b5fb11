import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import type { ColorName } from '@/ui/theme/themes';

export { ButtonClass };

export const ButtonBorderRounding = { NORMAL: 'NORMAL', EXTRA: 'EXTRA' } as const;
export type ButtonBorderRounding = (typeof ButtonBorderRounding)[keyof typeof ButtonBorderRounding];

export const BUTTON_DEFAULT_HEIGHT = 50;
export const BORDER_CONTAINER_RADIUS = 25;

interface ButtonLook {
  title: ColorName;
  /** The face of an enabled button; a disabled one is flat. */
  gradient?: 'blueGradient' | 'greenGradient' | 'redGradient' | 'purpleGradient';
  /** A face of one colour, enabled or not. */
  face?: ColorName;
  /** Shows through the face while pressed. */
  underlay?: ColorName;
  isOutlined?: boolean;
  /** As high as its content instead of the standard height. */
  fitsContent?: boolean;
}

export const buttonLooks: Record<ButtonClass, ButtonLook> = {
  primary: { title: 'white', gradient: 'blueGradient', underlay: 'black2Darker' },
  secondary: { title: 'blue', face: 'white', underlay: 'blue' },
  tertiary: { title: 'blue' },
  quaternary: { title: 'white', gradient: 'greenGradient', underlay: 'black2Darker' },
  destructive: { title: 'white', gradient: 'redGradient', underlay: 'black2Darker' },
  quinary: { title: 'white', gradient: 'purpleGradient', underlay: 'black2Darker' },
  BORDERED: { title: 'blue', isOutlined: true, fitsContent: true },
};

/** For a type that came with data and names no class. */
export const bareLook: ButtonLook = { title: 'blue', fitsContent: true };
