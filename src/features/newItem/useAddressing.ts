/*
 * Keeps track of whom a new message is for, people or an existing item, while requests find out
 * more about them. State changes go through `tell`, which runs the `addressing` reducer on the
 * latest state. Adding or removing somebody starts a search for their conversation, and picking a
 * hit loads its item. Most answers carry the turn they were asked in, by which the reducer knows
 * those that come too late. On mount, the addressee remembered in the draft is looked up again.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'react-redux';
import { ITEM_NEW_ADD_MEMBER, ITEM_NEW_SELECT_ITEM } from '@/base/analyticsEvents';
import { ClassId, ITEM_TYPE_ENUM } from '@/base/enums';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { agentActions } from '@/domain/agents/actions';
import { agent } from '@/domain/agents/selectors';
import { inboxActions } from '@/domain/inbox/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import type { ItemHit } from '@/domain/search/results';
import type { Agent } from '@/models/agent';
import { createAgentFromJsData } from '@/models/agentFactory';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { Item } from '@/models/item';
import type { AppState } from '@/runtime/store/state';
import { useStateAndRef } from '@/ui/hooks/state';
import {
  type Addressing,
  type AddressingEvent,
  addressing,
  type Change,
  startAddressing,
} from './addressing';
import { trackClick } from './analytics';
import { getItemWithProgress, getOrCreateItemWithProgress } from './itemCalls';
import type { NewItemParams } from './newItemRoute';
import type { Exits } from './useExits';
import type { NewDraft } from './useNewDraft';

type Confirm = (goOn: () => void) => void;

/**
 * Only for a chat does the hit's id name a message to go to: "17" becomes 17. Other types give
 * `undefined`.
 */
const chatItemIdOf = ({ itemType, id }: ItemHit) =>
  itemType === ITEM_TYPE_ENUM.CHAT ? Number(id) : undefined;

/**
 * Whom the half-written message was for. Their ids suffice to send it; an item has to be known here, as its chat is
 * where the message goes.
 */
const chosenBefore = (state: AppState, { addressee }: NewDraft) => {
  const itemIsrl = isrlUtils.fromAny(addressee?.itemIsrl);
  // An item without a chat in the store is left out of the starting state. `findOutAgain` reads it
  // from the draft once more and loads it.
  const isKnown = itemIsrl && itemSelectors.chatUuidsForItem(state, { itemIsrl }).length > 0;
  // A recipient the store doesn't know starts as a bare agent with nothing but the `isrl`, and is
  // filled in later by the `named` event.
  return {
    recipients: addressee?.recipients.map(
      (isrl) => agent(state, { isrl }) ?? createAgentFromJsData({ isrl }),
    ),
    itemIsrl: isKnown ? itemIsrl : undefined,
  };
};

/** The addressee of the message, and the calls that find out about it. */
export const useAddressing = (params: NewItemParams, draft: NewDraft, exits: Exits) => {
  const store = useStore<AppState>();
  const { dispatch } = store;
  // Computed on the first render only, so later changes of the params or the draft don't reset the
  // addressee. The lookup on mount starts from this same value.
  const [start] = useState(() =>
    addressing(
      startAddressing(params.defaultShowSearchCreateToField, chosenBefore(store.getState(), draft)),
      {
        type: 'contentType',
        contentType: draft.mode,
      },
    ),
  );
  const [state, setState, latest] = useStateAndRef(start);
  // Works on `latest.current` because answers arrive in callbacks of older renders, whose `state`
  // is out of date. The next state is returned so that a caller can note its turn at once, before
  // the next render.
  const tell = (event: AddressingEvent) => {
    const next = addressing(latest.current, event);
    setState(next);
    return next;
  };

  const findConversation = async ({ recipients, turn }: Addressing) => {
    if (recipients.length === 0) return;
    const item = await getOrCreateItemWithProgress(dispatch, { recipients, createIfNone: false });
    // Told even when no item came back. If adding somebody made turn 1 and a removal turn 2, an
    // answer with turn 1 changes nothing.
    tell({ type: 'found', turn, itemIsrl: Item.isrl(item) });
  };

  const changeRecipients = (change: Change) => findConversation(tell(change));

  const otherPeopleOf = (itemIsrl: ISRL) =>
    new Promise<Agent[]>((resolve) => {
      // Machines and the user are left out, which may leave nobody. Then the promise resolves at
      // once, without a request.
      const me = myUserSelectors.isrl(store.getState());
      const agentIsrls = itemSettingSelectors
        .itemMemberIsrlStrings(store.getState(), { itemIsrl })
        .map((text) => isrlUtils.fromString(text))
        .filter((isrl) => isrl?.classId !== ClassId.MACHINE && !isrlUtils.isEqual(isrl, me));
      if (agentIsrls.length === 0) return resolve([]);
      dispatch(
        agentActions.getAgents({
          agentIsrls,
          successCallback: ({ agents }) => resolve(agents),
          // Has an effect only when the request failed: the item can then still be addressed, just
          // without its people.
          alwaysCallback: () => resolve([]),
        }),
      );
    });

  const open = (hit: ItemHit) => {
    if (hit.itemType === ITEM_TYPE_ENUM.PACK) exits.openPack(hit.isrl);
    else exits.look(hit.isrl, { navigateToChatItemId: chatItemIdOf(hit) });
  };

  const findTitle = (itemIsrl: ISRL, turn: number) =>
    dispatch(
      inboxActions.getInboxItemInteraction({
        itemIsrl,
        successCallback: ({ interaction }) =>
          tell({ type: 'titled', turn, title: interaction?.title ?? undefined }),
      }),
    );

  /** Only collaborators write into an item from here; others get to see it. */
  const address = async (itemIsrl: ISRL, chatItemId?: number, look?: () => void) => {
    // The pick opens a new turn, which outdates lookups that are still running. Its number marks
    // all that is told further down.
    const { turn } = tell({ type: 'pick' });
    const item = await getItemWithProgress(dispatch, itemIsrl);
    // The role is read from the store, and only after the item has been loaded.
    if (!item || !itemSettingSelectors.isCollaboratorOrHigher(store.getState(), { itemIsrl })) {
      const now = tell({ type: 'pickEnded', turn });
      // Goes on to look only if the item was loaded, the addressee hasn't changed in the meantime
      // and the screen is still there. After a failed load the user has already seen the error.
      if (item && now.turn === turn && exits.isHere()) look?.();
      return;
    }
    const isDiscussion = item.itemSetting?.itemType === ITEM_TYPE_ENUM.DISCUSSION;
    const people = isDiscussion ? await otherPeopleOf(itemIsrl) : [];
    tell({ type: 'picked', turn, itemIsrl, chatItemId, people });
    findTitle(itemIsrl, turn);
  };

  const findOutAgain = useEffectEvent(() => {
    const { recipients, itemIsrl, turn } = start;
    if (recipients.length > 0)
      dispatch(
        agentActions.getAgents({
          agentIsrls: recipients.map(({ isrl }) => isrl),
          // Names carry no turn, as they describe people and don't choose them.
          successCallback: ({ agents }) => tell({ type: 'named', people: agents }),
        }),
      );
    const chosen = isrlUtils.fromAny(draft.addressee?.itemIsrl);
    // A known item lacks only its title. One that is remembered but not known is loaded as if it
    // had been picked, without a `look` to fall back on. Otherwise the recipients' conversation is
    // searched for, which ends at once if there are none.
    if (itemIsrl) findTitle(itemIsrl, turn);
    else if (chosen) void address(chosen);
    else void findConversation(start);
  });
  useEffect(() => findOutAgain(), []);

  return {
    state,
    latest,
    change: (change: Change) => void tell(change),
    add: (agent: Agent) => {
      void changeRecipients({ type: 'add', agent });
      trackClick(ITEM_NEW_ADD_MEMBER);
    },
    remove: (agent: Agent) => void changeRecipients({ type: 'remove', agent }),
    openConversation: async (agent: Agent) => {
      trackClick(ITEM_NEW_ADD_MEMBER);
      // Creates the conversation if need be and goes straight into it, leaving the addressing
      // state as it is.
      const item = await getOrCreateItemWithProgress(dispatch, { recipients: [agent], createIfNone: true });
      // The screen may have been left during the request, and then nothing must open.
      if (item && exits.isHere()) exits.enter(Item.isrl(item));
    },
    open: (hit: ItemHit) => {
      open(hit);
      trackClick(ITEM_NEW_SELECT_ITEM);
    },
    pick: (hit: ItemHit, confirmLook: Confirm) => {
      // A hit without an `isrl` can't be addressed. If the user may not write into the item,
      // `confirmLook` decides whether the hit is opened for reading.
      if (hit.isrl) void address(hit.isrl, chatItemIdOf(hit), () => confirmLook(() => open(hit)));
      trackClick(ITEM_NEW_SELECT_ITEM);
    },
  };
};
