import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useRef, useState } from 'react';
import { useSelector, useStore } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { ITEM_ORDER, ITEM_ORDER_REQUEST } from '@/base/analyticsEvents';
import { ITEM_TYPE_ENUM } from '@/base/enums';
import { precisionRound } from '@/base/numbers';
import { wholeCharacters } from '@/base/text';
import { itemSelectors, itemSettingSelectors } from '@/domain/access/selectors';
import { groupById } from '@/domain/agents/selectors';
import { asFinding, commentsIn } from '@/domain/chats/conversation';
import { chatSelectors } from '@/domain/chats/selectors';
import { lackedBy } from '@/domain/notes/marks';
import { noteSelectors } from '@/domain/notes/selectors';
import { orderActions, type Posting } from '@/domain/orders/actions';
import { orderSelectors } from '@/domain/orders/selectors';
import { showRequestPilotModal } from '@/features/flags/pilotGate';
import { useFeatureFlags } from '@/features/flags/useFeatureFlags';
import { CaseWorkspaceContext } from '@/features/prompts/CaseWorkspaceContext';
import { CVN_GROUP_AGENT_ISRL } from '@/models/fixedAgents';
import { type ISRL, isrlUtils } from '@/models/isrl';
import type { Tag } from '@/models/tag';
import { expertDefaultCount } from '@/runtime/appInfo/persistedSelectors';
import type { AppState } from '@/runtime/store/state';
import { useSyncedRef } from '@/ui/hooks/refs';
import { useStateAndRef } from '@/ui/hooks/state';
import type { ContentPillInputHandle } from '@/ui/input/ContentPillInputWidget';
import type { NumberText } from '@/ui/input/numberText';
import { useKeptForm } from '@/ui/input/useKeptForm';
import { hideError, showError } from '@/ui/overlay/failures';
import { confirmPosting, findFault } from './confirmPosting';
import { type ItemOrderProps, TITLE_MAX_LENGTH } from './itemOrderProps';
import { postOrder } from './postOrder';
import { useOffer } from './useOffer';

const NO_TAGS: readonly Tag[] = [];

interface Choices {
  /** What was typed `over` one title of the case gives way to a newer one. */
  title: { typed: string; over: string };
  tags: readonly Tag[];
  isAnonymous: boolean;
  panelSize: number;
  offer: NumberText;
}

/** The host's case, until a posting has made a new one. */
const useCurrentCase = (given?: ISRL | null) => {
  const from = isrlUtils.toString(given);
  const [move, setMove] = useState<{ from: string; to?: ISRL }>();
  const itemIsrl = move?.from === from ? move.to : given;
  return {
    itemIsrl,
    onMoved: (to?: ISRL) => setMove({ from, to }),
    type: useSelector((state: AppState) => itemSettingSelectors.itemType(state, { itemIsrl })),
    isDraft: useSelector((state: AppState) => Boolean(itemSettingSelectors.isDraft(state, { itemIsrl }))),
    askedIn: {
      itemIsrl: given,
      chatUuid: useSelector(
        (state: AppState) => itemSelectors.chatUuidsForItem(state, { itemIsrl: given })[0],
      ),
      isAnonymous: useSelector((state: AppState) =>
        itemSettingSelectors.myItemMembershipIsAnonymous(state, { itemIsrl: given }),
      ),
    },
  };
};

/** Whether people have written more there than the findings, which stand in the chat, too. */
const holdsTalk = (state: AppState, { itemIsrl, chatUuid }: Posting['askedIn']) => {
  const [noteUuid] = itemSelectors.primaryNoteUuidsForItem(state, { itemIsrl });
  const comments = commentsIn(chatSelectors.chatItems(state, { chatUuid })).map(asFinding);
  return lackedBy(noteSelectors.findings(state, { noteUuid }), comments).length > 0;
};

/** Tells that the form is shown, and gives the way to tell of a click in it. */
const useTracking = (props: ItemOrderProps, itemIsrl?: ISRL | null) => {
  const properties = {
    source: props.analyticsLocation ?? 'ItemOrder',
    create_new_item_type: props.createNewItemType,
    question_isrl: isrlUtils.toString(props.questionIsrl),
    note_isrl: isrlUtils.toString(props.noteIsrl),
    item_isrl: isrlUtils.toString(itemIsrl),
  };
  const text = JSON.stringify(properties);
  useEffect(() => {
    track(ITEM_ORDER, ANALYTICS_ACTION_EVENTS.TRIGGERED, JSON.parse(text));
  }, [text]);
  return (object: string, more?: object) =>
    track(object, ANALYTICS_ACTION_EVENTS.CLICKED, { ...properties, ...more });
};

/** Whoever may not ask experts is offered the pilot programme. Gives the way to offer it again. */
const usePilotOffer = (mayOrder: boolean, onCancel?: () => void) => {
  const navigation = useContext(NavigationContext);
  const offer = () => {
    if (navigation)
      showRequestPilotModal({ navigation, onRequest: () => void onCancel?.(), onCancel: () => true });
  };
  const latest = useSyncedRef(offer);
  useEffect(() => {
    if (!mayOrder) latest.current();
  }, [mayOrder, latest]);
  return offer;
};

/** The order as it is being filled in, and the press on Post. */
export const useOrderForm = (given: ItemOrderProps) => {
  const props = { ...given, createNewItemType: given.createNewItemType ?? ITEM_TYPE_ENUM.COMMUNITY_CASE };
  const store = useStore<AppState>();
  const { itemIsrl, askedIn, onMoved, type, isDraft } = useCurrentCase(props.itemIsrl);
  const flags = useFeatureFlags({ itemIsrl });
  const trackClick = useTracking(props, itemIsrl);
  const offerPilot = usePilotOffer(flags.ITEM_ORDER_REQUEST_EXPERTS, props.onCancel);
  const { setErrors: setWorkspaceErrors } = useContext(CaseWorkspaceContext);
  // What the market makes of it: a draft becomes a case for experts by its order, unless it is one already.
  const isSolvable = useSelector((state: AppState) =>
    itemSettingSelectors.shouldHaveQuestions(state, { itemIsrl }),
  );
  const orderType = isDraft && isSolvable ? type : props.createNewItemType;
  const minPrice = Math.max(
    useSelector((state: AppState) => orderSelectors.finalOrderPrice(state, { orderType })) ?? 0,
    0,
  );

  const proposedTitle = wholeCharacters(props.title ?? '', TITLE_MAX_LENGTH);
  // A draft is posted as a whole, whichever question led here. One of a published case gets a case of its own.
  const isWhole = useSelector((state: AppState) =>
    itemSettingSelectors.isDraft(state, { itemIsrl: props.itemIsrl }),
  );
  const { held, latest, hold, end } = useKeptForm<Choices>(
    `order ${isrlUtils.toString(props.itemIsrl)} ${isWhole ? '' : isrlUtils.toString(props.questionIsrl)}`,
  );
  const over = props.ownTitle ?? proposedTitle;
  const typedTitle = held.title?.over === over ? held.title.typed : undefined;
  const title = typedTitle ?? proposedTitle;
  const tagField = useRef<ContentPillInputHandle>(null);
  const [group] = useState(
    useSelector((state: AppState) => groupById(state, { groupId: CVN_GROUP_AGENT_ISRL.objectId })),
  );
  const [usualPanelSize, setUsualPanelSize] = useState(useSelector(expertDefaultCount));
  const wasSliderHeard = useRef(false);
  // The case in which the question was asked links to the new one: whoever is hidden there begins so here.
  const { tags = NO_TAGS, isAnonymous = Boolean(askedIn.isAnonymous), panelSize = usualPanelSize } = held;
  const offer = useOffer(minPrice, held.offer, (next) => hold({ offer: next }));
  const [isBusy, setIsBusy, isBusyNow] = useStateAndRef(false);
  const impactCost =
    offer.amount === undefined ? undefined : precisionRound({ number: offer.amount * panelSize });

  useEffect(() => {
    store.dispatch(orderActions.getOrderPricing());
  }, [store]);

  const submit = () => {
    if (!flags.ITEM_ORDER_REQUEST_EXPERTS) {
      offerPilot();
      trackClick(ITEM_ORDER_REQUEST, { consumer: true });
      return;
    }
    const fault = findFault({ title, offer: offer.seenAmount(), minPrice });
    if (fault) return showError(...fault);
    hideError();
    const { onItemCreated, onOrderSuccess, onErrors, ...wish } = { ...props, itemIsrl, askedIn };
    const form = {
      ...{ onItemCreated, onErrors, onMoved, setWorkspaceErrors },
      onOrderSuccess: (ordered: { itemIsrl: ISRL }) => {
        end();
        onOrderSuccess?.(ordered);
      },
      lock: () => {
        if (isBusyNow.current) return false;
        setIsBusy(true);
        return true;
      },
      unlock: () => setIsBusy(false),
    };
    const begin = (road: { createNewItem: boolean }) => {
      const posting = {
        ...wish,
        ...road,
        title,
        isTitleProposed: typedTitle === undefined && !props.replacesTitle,
        tags: latest.current.tags ?? NO_TAGS,
        isAnonymous,
        panelSize,
        impactCost: impactCost ?? 0,
        groupIds: group?.id ? [group.id] : [],
      };
      // Whoever has bought the Impact for it has agreed to everything already.
      const retry = () => begin(road);
      if (postOrder(posting, { ...form, retry })) trackClick(ITEM_ORDER_REQUEST);
    };
    if (orderSelectors.caseInDoubt(store.getState(), wish)) begin({ createNewItem: false });
    else {
      const sharesMore = props.createNewItem || holdsTalk(store.getState(), askedIn);
      confirmPosting({ isDraft, createNewItem: sharesMore }, begin);
    }
  };

  const post = () => {
    // On a phone the press leaves the field as it is.
    tagField.current?.submit();
    submit();
  };

  return {
    title,
    setTitle: (typed: string) => hold({ title: { typed, over } }),
    tags,
    setTags: (tags: readonly Tag[]) => hold({ tags }),
    tagField,
    panelSize,
    setPanelSize: (next: number) => hold({ panelSize: next }),
    /** The slider first tells where it starts, which nobody has chosen. */
    hearSlider: (next: number) => {
      if (wasSliderHeard.current) hold({ panelSize: next });
      else setUsualPanelSize(next);
      wasSliderHeard.current = true;
    },
    isAnonymous,
    setIsAnonymous: (isAnonymous: boolean) => hold({ isAnonymous }),
    cancel: () => {
      end();
      props.onCancel?.();
    },
    offer,
    minPrice,
    impactCost,
    group,
    flags,
    isBusy,
    post,
    trackClick,
  };
};
