/*
 * Hands the base no pressed style, so a press changes nothing in the look.
 */
import { BasePressable, type CvnPressableProps } from './CvnPressable';

export type CvnPressableWithoutFeedbackProps = CvnPressableProps;

export const CvnPressableWithoutFeedback = (props: CvnPressableWithoutFeedbackProps) => (
  <BasePressable {...props} />
);
