import { type ComponentProps, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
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
  extends Omit<
    ComponentProps<typeof AnonymityToggle>,
    'anonymity' | 'defaultAnonymity' | 'onAnonymityPress'
  > {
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
  const [early, setEarly] = useState<boolean>();
  const writes = useRef(0);
  const id = membership?.id;
  const { objectUuid, classId } = itemIsrl;

  const write = (isAnonymous: boolean) => {
    if (!id || !objectUuid || isAnonymous === Boolean(membership.isAnonymous)) return;
    writes.current += 1;
    const latest = writes.current;
    onWriting?.(true);
    const end = () => latest === writes.current && onWriting?.(false);
    const { putItemMembershipIsAnonymous } = itemMembershipActions;
    dispatch(
      putItemMembershipIsAnonymous(
        id,
        isAnonymous,
        objectUuid,
        classId,
        undefined,
        onFailure(showFailure),
        end,
      ),
    );
  };
  const writeEarly = useEffectEvent(() => {
    setEarly(undefined);
    write(early === true);
  });
  // Before anything is drawn, or the switch would be seen to go back and forth.
  useLayoutEffect(() => {
    if (id && early !== undefined) writeEarly();
  }, [id, early]);

  return (
    <AnonymityToggle
      {...rest}
      anonymity={early ?? Boolean(membership?.isAnonymous)}
      onAnonymityPress={({ updatedAnonymity }) => {
        if (id) write(updatedAnonymity);
        else setEarly(updatedAnonymity);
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
