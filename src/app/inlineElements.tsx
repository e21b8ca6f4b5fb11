import { AgentMention } from '@/features/agents/AgentMention';
import { ImpactValue } from '@/ui/impact/ImpactValue';
import { offerToCopyLink } from '@/ui/overlay/offerToCopyLink';
import { ScoreComponent, ScoreType } from '@/ui/score/ScoreComponent';
import { type InlineScoreProps, registerInlineParts } from '@/ui/text/inline';

const LabelledScore = (props: InlineScoreProps) => (
  <ScoreComponent {...props} scoreType={ScoreType.LABEL_AND_PILL} />
);

/** Lets texts draw mentions, amounts of Impact and scores; called once, before the first text. */
export const registerInlineElements = (): void =>
  registerInlineParts({
    Agent: AgentMention,
    Impact: ImpactValue,
    Score: LabelledScore,
    offerCopy: offerToCopyLink,
  });
