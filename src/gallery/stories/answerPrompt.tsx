/*
 * Draws the answer prompt for one selection question, as seen by a signed-in solver. The solver
 * and the question are built once on load and shared by later renders. The decorators supply the
 * state with that solver and a stack for the prompt, while the callbacks are all ignore.
 */
import { CvnPilotStatus } from '@/base/enums';
import { SolveCaseAnswerPrompt } from '@/features/answering/SolveCaseAnswerPrompt';
import { EntityName } from '@/models/entityName';
import { AnswerTypesEnum, Question } from '@/models/question';
import { User } from '@/models/user';
import { ignore } from '../kit/actionLog';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import { StoryRow } from '../kit/StoryRow';
import type { StoryGroup } from '../kit/story';
import { contextIsrl } from '../mocks/identifiers';
import { signedInAs } from '../mocks/people';
import { entityNames } from '../mocks/terms';

/**
 * The status is set to JOINED explicitly, and this same user goes into signedInAs below.
 */
const solver = User.fromJS({ id: 152, fullName: 'Test user 152', cvnPilotStatus: CvnPilotStatus.JOINED });

/**
 * At most the first four mock names become options, each turned into a semantic first.
 */
const question = Question.fromJS({
  title: "What's the differential diagnosis?",
  answerType: {
    type: AnswerTypesEnum.SELECTION,
    options: entityNames.slice(0, 4).map(EntityName.toSemantic),
  },
});

/**
 * Index 0 of a total of 1 makes this both the first and the last question.
 */
export const answerPrompt: StoryGroup = {
  kind: 'SolveCaseAnswerPrompt',
  decorators: [storeAndCentring(signedInAs(solver)), inOwnStack('SolveCaseAnswerPrompt Story')],
  stories: {
    'SolveCaseAnswerPrompt demo': () => (
      <StoryRow style={{ paddingHorizontal: 0, paddingVertical: 0 }}>
        <SolveCaseAnswerPrompt
          itemIsrl={contextIsrl}
          question={question}
          questionIndex={0}
          totalNumQuestions={1}
          onSubmit={ignore}
          onBypass={ignore}
          onRevealNextObservation={ignore}
          style={{ flex: 1 }}
        />
      </StoryRow>
    ),
  },
};
