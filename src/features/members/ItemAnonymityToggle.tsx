import { type ComponentProps, useEffect, useEffectEvent, useRef, useState } from 'react';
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

interface Props
  extends Omit<ComponentProps<typeof AnonymityToggle>, 'defaultAnonymity' | 'onAnonymityPress'> {
  itemIsrl: ISRL;
  analyticsLocation?: string;
  /** True until the service has answered: what is sent meanwhile may still bear the name. */
  onWriting?(isWriting: boolean): void;
}

/** Hides the user's name and photo in one case. A choice made before they are a member is written once they are. */
export const ItemAnonymityToggle = ({
  itemIsrl,
  analyticsLocation = 'AnonymityToggle',
  onWriting,
  ...rest
}: Props) => {
  const dispatch = useDispatch();
  const membership = useSelector((state: AppState) =>
    itemSettingSelectors.myItemMembership(state, { itemIsrl }),
  );
  const [wanted, setWanted] = useState<boolean>();
  // The switch keeps its own position: a new one shows what is stored.
  const [refusals, setRefusals] = useState(0);
  const writes = useRef(0);

  const write = useEffectEvent((id: number, isAnonymous: boolean, itemObjectId: string) => {
    if (isAnonymous === Boolean(membership?.isAnonymous)) return;
    writes.current += 1;
    const latest = writes.current;
    onWriting?.(true);
    dispatch(
      itemMembershipActions.putItemMembershipIsAnonymous(
        id,
        isAnonymous,
        itemObjectId,
        itemIsrl.classId,
        undefined,
        onFailure((errors) => {
          showFailure(errors);
          setWanted(undefined);
          setRefusals((count) => count + 1);
        }),
        () => latest === writes.current && onWriting?.(false),
      ),
    );
  });
  const id = membership?.id;
  const { objectUuid } = itemIsrl;
  useEffect(() => {
    if (id && objectUuid && wanted !== undefined) write(id, wanted, objectUuid);
  }, [id, wanted, objectUuid]);

  return (
    <AnonymityToggle
      key={refusals}
      {...rest}
      defaultAnonymity={membership?.isAnonymous}
      onAnonymityPress={({ updatedAnonymity }) => {
        setWanted(updatedAnonymity);
        track(ANONYMITY_TOGGLE, ANALYTICS_ACTION_EVENTS.CLICKED, {
          source: analyticsLocation,
          context_isrl: isrlUtils.toString(itemIsrl),
          is_anonymous: updatedAnonymity,
          membership_id: id,
          membership_role: membership?.role,
        });
      }}
    />
  );
};
