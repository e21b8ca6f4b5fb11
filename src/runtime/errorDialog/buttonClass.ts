/** The looks of a button. The second line names the same looks by colour. */
export const ButtonClass = {
  primary: 'primary',
  secondary: 'secondary',
  tertiary: 'tertiary',
  quaternary: 'quaternary',
  destructive: 'destructive',
  quinary: 'quinary',
  BORDERED: 'BORDERED',
  BLUE: 'primary',
  WHITE: 'secondary',
  CLEAR: 'tertiary',
  GREEN: 'quaternary',
  RED: 'destructive',
  PURPLE: 'quinary',
} as const;
export type ButtonClass = (typeof ButtonClass)[keyof typeof ButtonClass];
