import { type ComponentProps, useEffect, useEffectEvent, useState } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import { ANONYMITY_TOGGLE } from '@/base/analyticsEvents';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { onFailure } from '@/runtime/callbacks';
import type { AppState } from '@/runtime/store/state';
import { showFailure } from '@/ui/overlay/failures';
import { AnonymityToggle } from '@/ui/widgets/AnonymityToggle';

interface Props extends Omit<ComponentProps<typeof AnonymityToggle>, 'isAnonymous' | 'onAnonymityPress'> {
  itemIsrl: ISRL;
  analyticsLocation?: string;
}

/** Hides the user's name and photo in one case. A choice made before they are a member is written once they are. */
export const ItemAnonymityToggle = ({ itemIsrl, analyticsLocation = 'AnonymityToggle', ...rest }: Props) => {
  const dispatch = useDispatch();
  const { id, role, isAnonymous } =
    useSelector((state: AppState) => itemSettingSelectors.myItemMembership(state, { itemIsrl })) ?? {};
  const [wanted, setWanted] = useState<boolean>();

  const write = useEffectEvent((membershipId: number, next: boolean) => {
    setWanted(undefined);
    if (next === Boolean(isAnonymous)) return;
    const { objectUuid, classId } = itemIsrl;
    const callbacks = [undefined, onFailure(showFailure)] as const;
    dispatch(
      itemMembershipActions.putItemMembershipIsAnonymous(
        membershipId,
        next,
        objectUuid ?? '',
        classId,
        ...callbacks,
      ),
    );
  });
  useEffect(() => {
    if (id && wanted !== undefined) write(id, wanted);
  }, [id, wanted]);

  return (
    <AnonymityToggle
      {...rest}
      isAnonymous={wanted ?? Boolean(isAnonymous)}
      onAnonymityPress={({ updatedAnonymity }) => {
        setWanted(updatedAnonymity);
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
