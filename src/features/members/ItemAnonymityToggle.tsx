/*
 * Turns a press on the toggle into a kept form in the store, and writes that form to the user's
 * membership as soon as there is one. For a member the effect follows the press at once; for
 * anyone else the choice waits in the store and is picked up when the membership gets its id.
 * Until then the toggle shows the waiting choice.
 */
import { type ComponentProps, useEffect, useEffectEvent } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { ANONYMITY_TOGGLE } from '@/base/analyticsEvents';
import { anonymityForm, itemMembershipActions } from '@/domain/access/actions';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { onFailure } from '@/runtime/callbacks';
import { formEnded, formKept } from '@/runtime/forms/actions';
import { keptForm } from '@/runtime/forms/selectors';
import type { AppState } from '@/runtime/store/state';
import { showFailure } from '@/ui/overlay/failures';
import { AnonymityToggle } from '@/ui/widgets/AnonymityToggle';

interface Props extends Omit<ComponentProps<typeof AnonymityToggle>, 'isAnonymous' | 'onAnonymityPress'> {
  itemIsrl: ISRL;
  analyticsLocation?: string;
}

interface Choice {
  isAnonymous: boolean;
}

/** Hides the user's name and photo in one case. A choice made before they are a member is written once they are. */
export const ItemAnonymityToggle = ({ itemIsrl, analyticsLocation = 'AnonymityToggle', ...rest }: Props) => {
  const dispatch = useDispatch();
  const { id, role, isAnonymous } =
    useSelector((state: AppState) => itemSettingSelectors.myItemMembership(state, { itemIsrl })) ?? {};
  const form = anonymityForm(itemIsrl.objectUuid);
  const chosen = useSelector((state: AppState) => keptForm(state, form)) as Choice | undefined;

  // An effect event reads the membership's latest anonymity without making the effect depend on
  // it, so a change of that value alone writes nothing. The form is ended first, even when no
  // request follows. A choice equal to the present state stops there: false against an undefined
  // isAnonymous counts as equal, since Boolean(undefined) is false.
  const write = useEffectEvent((membershipId: number, choice: Choice) => {
    dispatch(formEnded(form, choice));
    if (choice.isAnonymous === Boolean(isAnonymous)) return;
    const { objectUuid, classId } = itemIsrl;
    const callbacks = [undefined, onFailure(showFailure)] as const;
    dispatch(
      itemMembershipActions.putItemMembershipIsAnonymous(
        membershipId,
        choice.isAnonymous,
        objectUuid ?? '',
        classId,
        ...callbacks,
      ),
    );
  });
  useEffect(() => {
    if (id && chosen) write(id, chosen);
  }, [id, chosen]);

  // A waiting choice goes before the membership's own value, and a waiting false does so too,
  // because ?? passes over null and undefined but not false.
  return (
    <AnonymityToggle
      {...rest}
      isAnonymous={chosen?.isAnonymous ?? Boolean(isAnonymous)}
      onAnonymityPress={({ updatedAnonymity }) => {
        dispatch(formKept(form, { isAnonymous: updatedAnonymity }));
        track(ANONYMITY_TOGGLE, ANALYTICS_ACTION_EVENTS.CLICKED, {
          source: analyticsLocation,
          context_isrl: isrlUtils.toString(itemIsrl),
          is_anonymous: updatedAnonymity,
          membership_id: id,
          membership_role: role,
        });
      }}
    />
  );
};
