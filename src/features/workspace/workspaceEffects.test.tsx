import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react';
import { type ReactNode, useContext } from 'react';
import { Provider } from 'react-redux';
import { AUDIENCE_ENUM, ITEM_STATUS_ENUM } from '@/base/enums';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { caseActions } from '@/domain/cases/actions';
import { marketActions } from '@/domain/orders/actions';
import type { ChatViewProps } from '@/features/chat/chatViewProps';
import { ChatItemInteractionType } from '@/features/chatItems/interactions';
import type { ItemOrderProps } from '@/features/ordering/itemOrderProps';
import { CaseWorkspaceContext, type CaseWorkspaceValue } from '@/features/prompts/CaseWorkspaceContext';
import { CasePrompt } from '@/features/prompts/casePrompts';
import { isrlUtils } from '@/models/isrl';
import { ItemSetting } from '@/models/itemSetting';
import { openCase } from '@/navigation/openCase';
import { showWarning } from '@/ui/overlay/failures';
import type { PromptRouterHandle } from '@/ui/prompt/promptTypes';
import { isrlText } from '../../../service/isrl';
import type { JsonRecord } from '../../../service/shape';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { CreateCase } from './CreateCase';
import { useBenefitQuestion, usePublicationNotice } from './workspaceEffects';

vi.mock('@/ui/overlay/failures');
vi.mock('@/navigation/openCase');
vi.mock('@/runtime/bootSplash', () => ({
  callbackOnBootsplashIsHidden: (callback: () => void) => callback(),
}));

/** A chat with two colleagues' answers. */
vi.mock('@/features/chat/ChatView', () => ({
  ChatView: ({ onChatItemInteraction, onInputFocus }: ChatViewProps) => {
    workspace = useContext(CaseWorkspaceContext);
    const answers = [12, 40].map((id) => {
      const chatItem = {
        createdByIsrl: isrlText('user', id),
        processedInstMsgData: { insightIsrl: isrlText('insight', id) },
      } as never;
      const { GIFT, REPORT } = ChatItemInteractionType;
      return [
        [`Gift to ${id}`, GIFT],
        [`Report ${id}`, REPORT],
      ].map(([label, interactionType]) => {
        const press = () => onChatItemInteraction?.({ interactionType, chatItem } as never);
        return <button key={label} type="button" aria-label={label} onClick={press} />;
      });
    });
    return [...answers, <input key="field" aria-label="Message" onFocus={() => onInputFocus?.()} />];
  },
}));
let workspace: CaseWorkspaceValue;

vi.mock('@/features/ordering/ItemOrderPrompt', () => ({
  ItemOrderPrompt: ({ title = '', onOrderSuccess }: ItemOrderProps) => {
    answers[title] ??= () => onOrderSuccess?.({ itemIsrl: null as never });
    return title;
  },
}));
const answers: Record<string, () => void> = {};

const service = await serveApp();

const enter = async (fields: JsonRecord) => {
  const made = await service.control('POST', 'cases', { title: 'Fever', creator_id: 7, ...fields });
  const itemIsrl = isrlUtils.fromString(made.isrl as string);
  const store = await startSignedIn(service);
  await new Promise<void>((alwaysCallback) => {
    store.dispatch(caseActions.enterCase({ sagasUuid: 'a', itemIsrl, refreshData: true, alwaysCallback }));
  });
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  return { ...made, itemIsrl, store, wrapper };
};

test('whoever talks in a case is told once it is public, but not of one that was public before', async () => {
  const { store, itemIsrl, wrapper } = await enter({ item_type: 'D', status: 'DR' });
  const visit = () => renderHook(() => usePublicationNotice(itemIsrl), { wrapper });
  visit();
  const setting = itemSettingSelectors.itemSetting(store.getState(), { itemIsrl });
  const published = ItemSetting.fromJS({
    ...setting,
    status: ITEM_STATUS_ENUM.APPROVED,
    audience: AUDIENCE_ENUM.PUBLIC,
  });
  act(
    () => void store.dispatch(itemMembershipActions.updateItemSettingSuccess(published, itemIsrl.objectUuid)),
  );
  expect(showWarning).toHaveBeenCalledOnce();
  visit();
  expect(showWarning).toHaveBeenCalledOnce();
});

test('whoever paid experts is asked whether they helped until the service has the answer, or the card is put away', async () => {
  const { store, itemIsrl, chat_uuid, wrapper } = await enter({
    item_type: 'CC',
    panelSize: 1,
    questions: [{ title: 'Which tests?', answers: [{ by: 40, terms: ['Culture'] }] }],
  });
  const [switchTo, switchToPrev] = [vi.fn(), vi.fn()];
  const prompts = {
    current: { switchTo, switchToPrev } as Partial<PromptRouterHandle> as PromptRouterHandle,
  };
  const visit = () => renderHook(() => useBenefitQuestion(itemIsrl, chat_uuid, prompts), { wrapper });

  const first = visit();
  await waitFor(() => expect(switchTo).toHaveBeenCalledExactlyOnceWith({ prompt: CasePrompt.BENEFIT }));
  // Answers to what the visit asked for may still come.
  await act(() => service.control('POST', 'fault', { match: 'POST /market', errors: [{ title: 'Closed' }] }));
  const { orderIsrl, onSubmit, onDidHide } = first.result.current;
  act(() => {
    store.dispatch(marketActions.postBenefitRequestAction(orderIsrl, true, 'Thanks'));
    onSubmit();
    onDidHide();
  });
  first.unmount();

  const second = visit();
  expect(switchTo).toHaveBeenCalledTimes(2);
  act(() => second.result.current.onDidHide());
  second.unmount();
  visit();
  expect(switchTo).toHaveBeenCalledTimes(2);

  // From another device.
  switchToPrev.mockClear();
  const path = `/market/api/v1/benefit/${orderIsrl}/`;
  await service.call('POST', path, { benefited: true }, await service.signIn({ id: 7 }));
  store.dispatch(marketActions.fetchBenefitRequestAction(orderIsrl));
  await waitFor(() => expect(switchToPrev).toHaveBeenCalled());
});

const openWorkspace = async () => {
  const { itemIsrl, wrapper } = await enter({});
  const Stack = createNativeStackNavigator();
  render(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="CaseScreen">{() => <CreateCase itemIsrl={itemIsrl} />}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
    { wrapper },
  );
};

test('a gift goes to the colleague whose answer was pressed last', async () => {
  await openWorkspace();
  fireEvent.click(await screen.findByLabelText('Gift to 12'));
  await screen.findByRole('button', { name: 'Gift!' });
  fireEvent.click(screen.getByLabelText('Gift to 40'));
  fireEvent.click(screen.getByRole('button', { name: 'Gift!' }));
  await waitFor(async () => {
    const log: { path?: string }[] = await service.control('GET', 'log');
    expect(log.map(({ path }) => path).filter((path) => path?.includes('/gift/'))).toEqual([
      expect.stringContaining(isrlText('user', 40)),
    ]);
  });
});

test('a gift for which the Impact does not suffice leads to buying some, and a gift’s card gives way to writing', async () => {
  const errors = [{ code: 'CVN-MARKET-ERR-13', title: 'Too little Impact' }];
  await service.control('POST', 'fault', { match: 'POST /market', errors });
  await openWorkspace();
  fireEvent.click(await screen.findByLabelText('Gift to 12'));
  const give = await screen.findByRole('button', { name: 'Gift!' });
  fireEvent.focus(screen.getByLabelText('Message'));
  await waitFor(() => expect(give.isConnected).toBe(false));
  fireEvent.click(screen.getByLabelText('Gift to 12'));
  fireEvent.click(await screen.findByRole('button', { name: 'Gift!' }));
  await screen.findByLabelText('Card number');
});

test('a report is about the answer that was pressed, and not about the case', async () => {
  await openWorkspace();
  fireEvent.click(await screen.findByLabelText('Report 40'));
  fireEvent.click(await screen.findByRole('radio', { name: 'Harmful' }));
  fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
  fireEvent.change(await screen.findByLabelText(/^Provide further info/), {
    target: { value: 'Wrong dose' },
  });
  fireEvent.click(screen.getByRole('button', { name: 'Submit report' }));
  await waitFor(async () =>
    expect(await service.control('GET', 'log')).toContainEqual(
      expect.objectContaining({
        path: expect.stringContaining('/report'),
        body: expect.objectContaining({ context_isrl: isrlText('insight', 40) }),
      }),
    ),
  );
});

test('the late answer to one order leaves the card open in which the next question is ordered', async () => {
  await openWorkspace();
  const order = (title: string, id: number) =>
    act(() => workspace.setPrompt(CasePrompt.ITEM_ORDER, { title, questionIsrl: isrlText('question', id) }));
  await screen.findByLabelText('Gift to 12');
  order('First?', 1);
  await screen.findByText('First?');
  fireEvent.click(screen.getByLabelText('Gift to 12'));
  await screen.findByRole('button', { name: 'Gift!' });
  order('Second?', 2);
  await screen.findByText('Second?');
  act(() => answers['First?']?.());
  expect(openCase).not.toHaveBeenCalled();
  act(() => answers['Second?']?.());
  expect(openCase).toHaveBeenCalled();
});
