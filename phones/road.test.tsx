/*
 * Walks one member from the login to a solved case in a single visit. The helpers wait until what
 * they look for is shown, so the steps have to stand in the order of the screens.
 */
import { fireEvent } from '@testing-library/react-native';
import { labelled, press, seen, signIn, type } from './phone';

test('a member signs in, begins at Home, and solves a case', async () => {
  const complaints = await signIn();
  fireEvent.press(await seen('Knee pain in a marathon runner'));
  await press('Start');
  await type('Entry 1', 'Iliotibial band syndrome');
  await type(
    'Why and/or how did you arrive at this answer?',
    'Pain at the outer knee after a set distance, gone after rest, in a runner who trains more.',
  );
  await press('Submit');
  await labelled('Messages');
  await press('Back');
  await seen('View my solve');
  expect(complaints).toEqual([]);
});
