/*
 * Runs the case screen against a served app and checks it through rendered text, navigation calls
 * and the service's request log. Each test goes through `open`, which creates a case on the
 * service, signs a store in, enters the case and renders it in a navigator. It hands back the
 * store and a way to add findings on the service while the screen is up. The chat view and the
 * line counter are mocked, so an answer is pressed through plain buttons and line counts follow
 * from text length.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { useLayoutEffect } from 'react';
import { Provider } from 'react-redux';
import { caseActions } from '@/domain/cases/actions';
import type { ChatViewProps } from '@/features/chat/chatViewProps';
import { ChatItemInteractionType } from '@/features/chatItems/interactions';
import { isrlUtils } from '@/models/isrl';
import { MainNavigationService } from '@/navigation/service';
import { JOIN_AGENT_ROOM } from '@/runtime/socket/actions';
import { fakeLayout } from '@/ui/fakeLayout';
import { isrlText } from '../../../service/isrl';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { Case } from './Case';

/** A chat with one answer. */
vi.mock('@/features/chat/ChatView', () => ({
  ChatView: ({ onChatItemInteraction }: ChatViewProps) => {
    // Holds just the two fields given here; `as never` lets it pass for a full chat item. The
    // insight ISRL is the value the first test looks for in the request log.
    const chatItem = {
      createdByIsrl: isrlText('user', 40),
      processedInstMsgData: { insightIsrl: isrlUtils.fromString(isrlText('insight', 5)) },
    } as never;
    return (['GIFT', 'REPORT'] as const).map((type) => {
      const press = () =>
        onChatItemInteraction?.({ interactionType: ChatItemInteractionType[type], chatItem });
      return <button key={type} type="button" aria-label={type} onClick={press} />;
    });
  },
}));

const service = await serveApp();
beforeAll(() => fakeLayout({ width: 390, height: 844 }));

/**
 * `others` is spread last, so a test's own `questions` replace the single default one.
 */
const open = async (members: [number, string][], others?: object) => {
  const questions = [{ title: 'Diagnosis?' }];
  const fields = { title: 'A hot toe', creator_id: 12, members, questions, ...others };
  const { isrl, note_uuid } = await service.control('POST', 'cases', fields);
  const itemIsrl = isrlUtils.fromString(isrl);
  const store = await startSignedIn(service);
  // Rendering waits until the action calls back, so the screen does not start ahead of the case's
  // data.
  await new Promise<void>((alwaysCallback) => {
    store.dispatch(caseActions.enterCase({ sagasUuid: 'a', itemIsrl, refreshData: true, alwaysCallback }));
  });
  const Stack = createNativeStackNavigator();
  render(
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="CaseScreen">{() => <Case itemIsrl={itemIsrl} />}</Stack.Screen>
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  return {
    store,
    // Posts as user 12, the creator set in `open`, and leaves the store alone: the new text can
    // only show up once the screen reads the findings again.
    async addFinding(text: string) {
      const added = { finding: { entities: [{ text }] } };
      await service.call('POST', `/api/v1/${note_uuid}/finding/`, added, await service.signIn({ id: 12 }));
    },
  };
};

/**
 * `findByText` waits for the text and rejects when several elements match, so steps can be chained
 * without pauses but each text must be unique.
 */
const press = async (text: string) => fireEvent.click(await screen.findByText(text));

test.each([
  ['gift', 'GIFT', ['Gift!']],
  ['report', 'REPORT', ['Harmful', 'Continue', 'Submit report']],
])('in the chat of a training case, a %s is about the answer that was pressed', async (_, type, steps) => {
  await open([[7, 'V']]);
  fireEvent.click(await screen.findByLabelText(type));
  for (const text of steps) await press(text);
  // The request leaves some time after the last press, so the log is read again until it holds the
  // answer. Only POST calls count: a read that mentions the answer proves nothing.
  await waitFor(async () => {
    const calls: { method?: string }[] = await service.control('GET', 'log');
    const sent = calls.filter(({ method }) => method === 'POST');
    expect(JSON.stringify(sent)).toContain(isrlText('insight', 5));
  });
});

test('whoever solves a case sees who made it, and not who else solves it', async () => {
  await open([
    [7, 'S'],
    [40, 'S'],
  ]);
  fireEvent.click(await screen.findByLabelText('Members'));
  // The stub keeps the screen in place, so the member list is still there for the two checks after
  // the press.
  const navigate = vi.spyOn(MainNavigationService, 'navigate').mockResolvedValue();
  await press('Samuel Ortega');
  expect(navigate).toHaveBeenCalledWith('ProfileScreenModal', expect.objectContaining({ userId: 12 }));
  expect(screen.getAllByText('Creator')).toHaveLength(1);
  expect(screen.queryByText('Solver')).toBeNull();
});

/** The test browser breaks no lines. */
vi.mock('@/ui/text/LineCounter', () => ({
  // Counts one line for every 40 characters begun. It reports in a layout effect, so the count is
  // in before the result is painted.
  LineCounter: ({ children, onCount }: { children: string; onCount(lines: number): void }) => {
    useLayoutEffect(() => onCount(Math.ceil(children.length / 40)));
  },
}));

/**
 * Four times 42 characters plus 21 make 189, which the mocked counter takes for 5 lines; 'And
 * then?' has 9 characters and counts as 1.
 */
const LONG = `${'He had hives after amoxicillin last year. '.repeat(4)}What do I give first?`;

test('the answer card cuts a long question, so the page has it in full', async () => {
  await open([[7, 'S']], { item_type: 'CC', questions: [{ title: LONG }, { title: 'And then?' }] });
  // One match is the card's and the other the page's.
  expect(await screen.findAllByText(`1 of 2. ${LONG}`)).toHaveLength(2);
  expect(screen.queryByText('2 of 2. And then?')).toBeNull();
});

test('in training, the page has a long question only while it is being answered', async () => {
  await open([[7, 'S']], { questions: [{ title: LONG }, { title: `${LONG} Later.` }] });
  await screen.findByText('1 of 2. Solve this case!');
  // The first 40 characters end just before the full stop, so the pattern holds no special
  // characters, and it would also find a shortened or unnumbered copy.
  expect(screen.queryByText(new RegExp(LONG.slice(0, 40)))).toBeNull();
  await press('Start');
  await waitFor(() => expect(screen.getAllByText(`1 of 2. ${LONG}`)).toHaveLength(2));
  // Both questions begin with the same text, so only the ending tells the second from the first.
  expect(screen.queryByText(/Later\.$/)).toBeNull();
});

test('whoever starts a case, or has a line again while answering, reads its findings as they are by now', async () => {
  const { store, addFinding } = await open([[7, 'S']], { item_type: 'CC', findings: ['A red toe'] });
  await screen.findByText('A red toe');
  await addFinding('No ibuprofen!');
  await press('Start');
  await screen.findByText('No ibuprofen!');
  fireEvent.change(await screen.findByLabelText('Entry 1'), { target: { value: 'Gout' } });
  await addFinding('His kidneys are failing.');
  // Stands in for the socket joining its room again, which is what makes the screen read the
  // findings a second time.
  store.dispatch({ type: JOIN_AGENT_ROOM.SUCCESS });
  await screen.findByText('His kidneys are failing.');
  // `getByText` throws when nothing matches, so this line asserts that the typed entry outlived
  // the reload.
  screen.getByText('Gout');
});
