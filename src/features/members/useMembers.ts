/*
 * Hooks that stand between the member screens and the store. Members and contacts are read by
 * selectors and fetched by effects, while suggestions, the permission and the refreshing flag live
 * in local state. For invitations, roleForInvitation decides the path: an agent with a role is
 * invited through the service, and one without is sent a link by text message. Refreshing fetches
 * the memberships again, and a change in who belongs to the case then makes useMembers fetch the
 * agents' records.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { INVITE_CONTACT } from '@/base/analyticsEvents';
import { isContactsPermitted } from '@/base/device/addressBook';
import { itemMembershipActions } from '@/domain/access/actions';
import type { OfMembers } from '@/domain/access/members';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { agentActions } from '@/domain/agents/actions';
import { myUserActions } from '@/domain/myUser/actions';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { hashForTopLevelItem } from '@/domain/shortLinks/selectors';
import { openSmsUrl } from '@/features/sharing/openSmsUrl';
import { getShareUrl } from '@/features/sharing/shareLinks';
import { useGetItemShareUrl } from '@/features/sharing/useGetItemShareUrl';
import type { Agent } from '@/models/agent';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { getDetailPanel, hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import { useRunning } from '@/ui/hooks/useRunning';
import { alertFailure } from '@/ui/overlay/failures';
import { roleForInvitation } from './roles';

/** The members of a case, the earliest first. Each shows once its record has been fetched. */
export const useMembers = (of: OfMembers) => {
  const dispatch = useDispatch();
  const memberships = useSelector((state: AppState) => itemSettingSelectors.itemMemberships(state, of));
  const memberIsrls = useSelector((state: AppState) => itemSettingSelectors.itemMemberIsrlStrings(state, of));
  const members = useSelector((state: AppState) => itemSettingSelectors.itemMembersSorted(state, of));

  // A string compares by value, so a new array with the same members does not fetch them again.
  // Sorting makes the order irrelevant: b,a and a,b both give a,b. The copy keeps the selector's
  // own array from being sorted in place.
  const memberSet = [...memberIsrls].sort().join();
  useEffect(() => {
    // Splitting an empty string would yield one empty entry, and a request for nobody.
    if (!memberSet) return;
    dispatch(
      agentActions.getAgents({ agentIsrls: memberSet.split(',').map((text) => isrlUtils.fromString(text)) }),
    );
  }, [dispatch, memberSet]);

  return { memberships, memberIsrls, members };
};

/**
 * The request waits for a timer, and the cleanup cancels it if the inputs change or the component
 * goes before it fires. `itemIsrl` is compared by reference, so callers should pass a stable
 * object, or each render will ask again.
 */
export const useSuggestions = (itemIsrl: ISRL | undefined, isWanted: boolean) => {
  const dispatch = useDispatch();
  const [suggestions, setSuggestions] = useState<Agent[]>();
  useEffect(() => {
    if (!isWanted) return;
    const timer = setTimeout(() =>
      dispatch(
        myUserActions.getSuggestedCollaborators({
          itemIsrl,
          successCallback: ({ collaborators }) => setSuggestions(collaborators),
        }),
      ),
    );
    return () => clearTimeout(timer);
  }, [dispatch, itemIsrl, isWanted]);
  // What was fetched stays in state while hidden, so it can show at once when wanted again.
  return isWanted ? suggestions : undefined;
};

/** `isPermitted` is unset until the user has been asked. */
export const useContacts = (isWanted: boolean) => {
  const dispatch = useDispatch();
  const contacts = useSelector(myUserSelectors.contacts);
  const [isPermitted, setIsPermitted] = useState<boolean>();

  // An effect event reads the latest isPermitted without making it a dependency of the effect
  // below.
  const learn = useEffectEvent((isGranted: boolean) => {
    // isPermitted still holds the value of the last render here. On the first grant it is unset,
    // so the contacts are fetched; when their arrival runs the effect again it is true, so the
    // fetching does not go round in circles.
    setIsPermitted(isGranted);
    // Without access, the start of the app found only members. And somebody may have been added since.
    if (isGranted && !isPermitted) dispatch(myUserActions.getContacts({ requestIfNoPermission: true }));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another list may mean that access has changed
  useEffect(() => {
    if (isWanted) isContactsPermitted().then((isGranted) => learn(isGranted));
  }, [isWanted, contacts]);

  return { contacts, isPermitted };
};

/** Invites an agent; somebody from the address book is sent the case's link instead. */
export const useInvitation = (itemIsrl: ISRL, onAddMember?: (added: { agent: Agent }) => void) => {
  const dispatch = useDispatch();
  const isDraft = useSelector((state: AppState) => itemSettingSelectors.isDraft(state, { itemIsrl }));
  const itemHash = useSelector((state: AppState) => hashForTopLevelItem(state, { itemIsrl }));
  const isPublic = useSelector((state: AppState) => itemSettingSelectors.sharedPublicly(state, { itemIsrl }));
  const { getItemShareUrl } = useGetItemShareUrl({
    itemIsrl,
    // A private case opens for a stranger only by a link from the service.
    itemUrl: isPublic && itemHash ? getShareUrl({ itemHash }) : undefined,
  });

  return ({ agent }: { agent: Agent }) => {
    // Undefined for an agent without an account, which is what leads to the text message further
    // down.
    const role = roleForInvitation(agent, isDraft);
    if (role) {
      dispatch(
        itemMembershipActions.inviteMembers({
          itemIsrl,
          invitedMembers: [agent],
          role,
          failureCallback: ({ errors }) => alertFailure(errors),
        }),
      );
      // Runs right after the dispatch, so it says that the invitation was sent off and not that it
      // succeeded.
      onAddMember?.({ agent });
      return;
    }
    // The first number is used; without one, the message is opened with an undefined phone.
    const phone = agent.phoneNumbers?.[0]?.phoneNumber;
    getItemShareUrl({ successCallback: ({ url }) => openSmsUrl({ phone, message: url }) });
    track(INVITE_CONTACT, ANALYTICS_ACTION_EVENTS.CLICKED, {
      item_isrl: isrlUtils.toString(itemIsrl),
      agent_isrl: isrlUtils.toString(agent.isrl),
      source: 'ItemMembers',
    });
  };
};

export const useMemberRefresh = ({ objectUuid, classId }: ISRL) => {
  const dispatch = useDispatch();
  const [refreshing = false, beginRefresh] = useRunning();
  const onRefresh = () => {
    // The flag and the progress bar start before the request, and alwaysCallback has to end both,
    // or one of them would keep running.
    const endRefresh = beginRefresh(true);
    dispatch(showProgressBar(getDetailPanel()));
    dispatch(
      itemMembershipActions.getItemMemberships({
        itemObjectId: objectUuid,
        itemClassId: classId,
        limited: true,
        alwaysCallback: () => {
          endRefresh();
          dispatch(hideProgressBar(getDetailPanel()));
        },
      }),
    );
  };
  return { refreshing, onRefresh };
};
