import type { RidadSemantic } from '@/models/semantic';

export type Answer = Partial<Omit<RidadSemantic, 'loggingUrl'>> & {
  title?: string;
  loggingUrl?: string | null;
};

export interface Limits {
  minAnswers: number;
  /** 0 for no limit. With 1 a new pick replaces the old one. */
  maxAnswers: number;
}

export const nameOf = ({ name, title }: Answer) => name || title;

export const preselectedIndices = (
  options: readonly Answer[],
  preselected: readonly Answer[] = [],
  key?: keyof Answer,
) =>
  options.flatMap((option, index) =>
    preselected.some((answer) => (key ? answer[key] === option[key] : answer === option)) ? [index] : [],
  );

/** The selection after a press on an option, in the order of picking; none where a pick is refused. */
export const toggled = (selected: readonly number[], index: number, { minAnswers, maxAnswers }: Limits) => {
  if (selected.includes(index))
    return selected.length <= minAnswers ? selected : selected.filter((other) => other !== index);
  if (maxAnswers === 1) return [index];
  return maxAnswers > 0 && selected.length >= maxAnswers ? undefined : [...selected, index];
};
