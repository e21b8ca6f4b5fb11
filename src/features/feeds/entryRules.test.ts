import { FeedItem } from '@/models/feedItem';
import { buttonLabel, countLine, standingIn } from './entryRules';

const asked = { itemType: 'CC', itemStatus: 'PUB', numSolves: 1, numSolvesRequested: 5 };

test.each<[object, string | undefined, string]>([
  [{ ...asked, numMachines: 3 }, 'Respond', '1 of 5 responses + 3 AIs'],
  [{ ...asked, itemStatus: 'O', numSolves: 0, numSolvesRequested: 1 }, undefined, '0 of 1 response'],
  [{ ...asked, creator: { id: 7 }, instMsg: { impact: 25 } }, 'View my case', '1 of 5 responses'],
  [{ ...asked, insightStatus: 'F', instMsg: { impact: 25 } }, 'View my solve', '1 of 5 responses'],
  [{ ...asked, instMsg: { impact: -2 } }, 'Spend:', '1 of 5 responses'],
  [{ itemType: 'TC', numSolves: 1, instMsg: { impact: 10 } }, 'Gain:', '1 solver'],
  [{ itemType: 'TC', numSolves: 7 }, undefined, '7 solvers'],
  [{ itemType: 'D', numSolvesRequested: 3 }, 'View', '0 of 3 solvers'],
])('what a card says (%#)', (fields, button, count) => {
  const entry = FeedItem.fromJS(fields);
  expect([buttonLabel(entry, standingIn(entry, 7)), countLine(entry)]).toEqual([button, count]);
});
