/*
 * Shows the pack prompt for a half-solved and a fully solved pack. Both packs are put into the
 * store under their stringified identifiers, and each story gives the prompt only an identifier,
 * so the two must agree.
 */
import type { ComponentProps } from 'react';
import { PackPrompt } from '@/features/training/PackPrompt';
import { isrlUtils } from '@/models/isrl';
import { Pack } from '@/models/pack';
import { CardView } from '@/ui/card/CardView';
import { inOwnStack, storeAndCentring } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';
import { contextIsrl, itemIsrlOf } from '../mocks/identifiers';
import { PACK_EMBLEM } from '../mocks/media';

const begunIsrl = itemIsrlOf('1749ec91b91040dc9196a72f3595fa50');
const completedIsrl = itemIsrlOf('8c02d5e7a3f14b69b1d04e7f62a9c318');

/**
 * Spread first into each pack, so a field written there would win over one of the same name here.
 */
const shared = {
  contextIsrl: completedIsrl,
  numItems: 100,
  agentNumCmeCreditsPotential: 10,
  mediaUrl: PACK_EMBLEM,
};

/**
 * Object keys must be strings, hence isrlUtils.toString. With numItems at 100, the first pack has
 * 50 solved and the second 100, which is what sets incomplete apart from complete.
 */
const packs = {
  [isrlUtils.toString(begunIsrl)]: Pack.fromJS({
    ...shared,
    id: '1',
    title: 'Mock Pack 1',
    isrl: begunIsrl,
    agentNumSolved: 50,
    agentNumCreated: 5,
    agentNumInteracted: 55,
    numSolvers: 20,
    numCmeCredits: 0,
  }),
  [isrlUtils.toString(completedIsrl)]: Pack.fromJS({
    ...shared,
    id: '2',
    title: 'Mock Pack 2',
    isrl: completedIsrl,
    agentNumSolved: 100,
    agentNumCreated: 0,
    agentNumInteracted: 100,
    numSolvers: 15,
    numCmeCredits: 10,
  }),
};

/**
 * The outer call fixes the props at load; the function it returns is the story.
 */
const prompt = (props: Pick<ComponentProps<typeof PackPrompt>, 'packIsrl' | 'postSolve'>) => () => (
  <CardView isGalleryPreview>
    <PackPrompt itemIsrl={contextIsrl} {...props} />
  </CardView>
);

export const packPrompt: StoryGroup = {
  kind: 'Prompt - PackPrompt',
  decorators: [storeAndCentring({ PACK: { packs, packCategories: [] } }), inOwnStack('PackPrompt Story')],
  stories: {
    'PackPrompt incomplete post-solve': prompt({ packIsrl: begunIsrl, postSolve: true }),
    'PackPrompt complete post-solve': prompt({ packIsrl: completedIsrl, postSolve: true }),
    'PackPrompt complete pre-solve': prompt({ packIsrl: completedIsrl, postSolve: false }),
  },
};
