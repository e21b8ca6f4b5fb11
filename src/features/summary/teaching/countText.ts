/*
 * Picks the singular or, from 2 upwards, the plural word, in lower case for use within a sentence.
 */
import { t } from '@/base/strings';

export const teachingPointsWord = (count: number) =>
  t(count > 1 ? 'case_teaching_points' : 'case_teaching_point').toLowerCase();
