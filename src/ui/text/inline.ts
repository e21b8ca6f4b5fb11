import type { ComponentType } from 'react';
import type { ISRL } from '@/models/isrl';
import type { Gradient } from '@/ui/theme/themes';
import type { TextClass } from './textClasses';

export interface InlineAgentProps {
  agentName: string;
  agentIsrl?: ISRL;
  ovh: string;
  textClass: TextClass;
}

export interface InlineImpactProps {
  val: number;
  isBold: boolean;
  textClass: TextClass;
  textColor?: string | Gradient;
  symbolColor?: string;
}

/** A labelled pill. */
export interface InlineScoreProps {
  score: number;
  maxScore: number;
  label: string;
  style: { paddingTop: number };
}

/** What texts show and do that is made of more than text. */
interface InlineParts {
  Agent: ComponentType<InlineAgentProps>;
  Impact: ComponentType<InlineImpactProps>;
  Score: ComponentType<InlineScoreProps>;
  /** A long press on a link: lets the user copy it. */
  offerCopy(link: string): void;
}

/** These parts draw texts themselves, so texts cannot import them: the app registers them as it starts. */
export const inlineParts: Partial<InlineParts> = {};

export const registerInlineParts = (parts: Partial<InlineParts>): void => {
  Object.assign(inlineParts, parts);
};
