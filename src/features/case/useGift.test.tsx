import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { caseActions } from '@/domain/cases/actions';
import { ChatItemInteractionType } from '@/features/chatItems/interactions';
import { isrlUtils } from '@/models/isrl';
import { isrlText } from '../../../service/isrl';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { useGift } from './useGift';

const service = await serveApp();

test('a gift goes to whoever gave the answer that was pressed, or else to who made the case', async () => {
  const { isrl } = await service.control('POST', 'cases', { title: 'Fever', creator_id: 9 });
  const itemIsrl = isrlUtils.fromString(isrl as string);
  const store = await startSignedIn(service);
  await new Promise<void>((alwaysCallback) => {
    store.dispatch(caseActions.enterCase({ sagasUuid: 'visit', itemIsrl, alwaysCallback }));
  });
  const { result } = renderHook(() => useGift(itemIsrl, { current: null }), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const giftee = () => isrlUtils.fromAny(result.current.promptProps.gifteeIsrl)?.objectId;
  const subject = () => isrlUtils.toString(result.current.promptProps.contextIsrl);
  expect(giftee()).toBe(9);
  const insightIsrl = isrlText('insight', 5);
  const createdByIsrl = isrlUtils.fromString(isrlText('user', 12));
  const chatItem = { createdByIsrl, processedInstMsgData: { insightIsrl } } as never;
  act(() =>
    result.current.onChatItemInteraction({ interactionType: ChatItemInteractionType.GIFT, chatItem }),
  );
  expect([giftee(), subject()]).toEqual([12, insightIsrl]);
  act(() => result.current.aimAtCreator(false));
  expect([giftee(), subject()]).toEqual([9, isrl]);
});
