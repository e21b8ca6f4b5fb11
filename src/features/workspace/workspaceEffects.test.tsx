import { renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { caseActions } from '@/domain/cases/actions';
import { marketActions } from '@/domain/orders/actions';
import { CasePrompt } from '@/features/prompts/casePrompts';
import { isrlUtils } from '@/models/isrl';
import type { PromptRouterHandle } from '@/ui/prompt/promptTypes';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { useBenefitQuestion } from './workspaceEffects';

const service = await serveApp();

test('whoever paid experts is asked whether they helped until the service has the answer, or the card is put away', async () => {
  const made = await service.control('POST', 'cases', {
    title: 'Fever',
    item_type: 'CC',
    creator_id: 7,
    panelSize: 1,
    questions: [{ title: 'Which tests?', answers: [{ by: 40, terms: ['Culture'] }] }],
  });
  const itemIsrl = isrlUtils.fromString(made.isrl as string);
  const store = await startSignedIn(service);
  await new Promise<void>((alwaysCallback) => {
    store.dispatch(caseActions.enterCase({ sagasUuid: 'a', itemIsrl, refreshData: true, alwaysCallback }));
  });
  const switchTo = vi.fn();
  const prompts = { current: { switchTo } as Partial<PromptRouterHandle> as PromptRouterHandle };
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const visit = () => renderHook(() => useBenefitQuestion(itemIsrl, made.chat_uuid, prompts), { wrapper });

  const first = visit();
  await waitFor(() => expect(switchTo).toHaveBeenCalledExactlyOnceWith({ prompt: CasePrompt.BENEFIT }));
  await service.control('POST', 'fault', { match: 'POST /market', errors: [{ title: 'Closed' }] });
  const { orderIsrl, onSubmit, onDidHide } = first.result.current;
  store.dispatch(marketActions.postBenefitRequestAction(orderIsrl, true, 'Thanks'));
  onSubmit();
  onDidHide();
  first.unmount();

  const second = visit();
  expect(switchTo).toHaveBeenCalledTimes(2);
  second.result.current.onDidHide();
  second.unmount();
  visit();
  expect(switchTo).toHaveBeenCalledTimes(2);
});
