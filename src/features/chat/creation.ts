import type { Store } from '@reduxjs/toolkit';
import type { ServiceError } from '@/base/apiErrors';
import { chatActions } from '@/domain/chats/actions';
import type { ResendChatItem } from '@/domain/chats/requests';
import { chatSelectors } from '@/domain/chats/selectors';
import { isStored } from '@/domain/chats/threads';
import { impactSummaryActions } from '@/domain/economy/actions';
import { orderSelectors } from '@/domain/orders/selectors';
import type { CaseWorkspaceValue } from '@/features/prompts/CaseWorkspaceContext';
import { ChatItem } from '@/models/chatItem';
import type { AppState } from '@/runtime/store/state';
import { showFailure } from '@/ui/overlay/failures';

export interface Sender extends Pick<CaseWorkspaceValue, 'setErrors'> {
  store: Store<AppState>;
  chatUuid: string;
  autoArchive?: boolean;
}

type Attempt = Pick<ResendChatItem, 'resendChatItem' | 'siblingChatItem' | 'parentChatItem'>;

/** A question at today's price; nothing when that is more than its author has agreed to. */
const repriced = (item: ChatItem, state: AppState): ChatItem | undefined => {
  const asking = item.processedInstMsgData?.questionInstMsg;
  const order = asking?.data?.order;
  if (!order) return item;
  const expectedPrice = orderSelectors.finalQueryPrice(state, { numMachineAgents: order.numMachinesDesired });
  if (expectedPrice > (order.expectedPrice ?? 0)) return undefined;
  const asked = { ...asking, data: { ...asking.data, order: { ...order, expectedPrice } } };
  const instructionMessages = item.instructionMessages?.map((one) => (one === asking ? asked : one));
  return ChatItem.fromJS({ ...item, instructionMessages });
};

const afterRepair = (sender: Sender, attempt: Attempt, errors: ServiceError[]) => {
  const { store, chatUuid } = sender;
  const { clientGeneratedId } = attempt.resendChatItem;
  const held = chatSelectors.chatItemForId(store.getState(), { chatUuid, clientGeneratedId });
  if (held?.deletedAt) return;
  const resendChatItem = repriced(held ?? attempt.resendChatItem, store.getState());
  if (!resendChatItem) return showFailure(errors);
  store.dispatch(chatActions.updateItem(chatUuid, resendChatItem));
  sendAgain(sender, { ...attempt, resendChatItem });
};

/** What every creation carries: its price is booked, and its failure goes to the workspace, which may repair it. */
export const creation = (sender: Sender, attempt: Attempt) => {
  const { store, chatUuid, autoArchive } = sender;
  // An item that the service has was paid for then.
  const impactCost = isStored(attempt.resendChatItem) ? 0 : ChatItem.getExpectedCost(attempt.resendChatItem);
  return {
    chatUuid,
    autoArchive,
    successCallback: () => {
      if (impactCost) store.dispatch(impactSummaryActions.incrementImpactSummaryData(-impactCost));
    },
    failureCallback: ({ errors }: { errors: ServiceError[] }) => {
      if (impactCost) store.dispatch(impactSummaryActions.doubtImpactSummaryData());
      const retryActionOrFn = () => afterRepair(sender, attempt, errors);
      sender.setErrors(errors.map((error) => ({ ...error, retryActionOrFn, impactCost })));
    },
  };
};

export const sendAgain = (sender: Sender, attempt: Attempt) => {
  sender.store.dispatch(chatActions.resendChatItem({ ...creation(sender, attempt), ...attempt }));
};
