const steps = [2, 4, 8, 12, 16, 20, 24, 32, 64, 80, 96, 128, 160] as const;

/** Margins and gaps in layout points: by step, `spacingScale[3]`, or by name, `spacingScale.small`. */
export const spacingScale = {
  ...steps,
  tiny: steps[1],
  small: steps[4],
  standard: steps[6],
  large: steps[8],
  max: steps[12],
} as const;
