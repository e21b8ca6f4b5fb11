/*
 * Shows one member's role and, where the viewer may change it, turns it into the trigger of a
 * menu. The viewer's own membership and the kind of case come from the store, rolesToOffer weighs
 * them against the member's role, and the result decides between a bare label and a menu. A choice
 * hides the menu and dispatches a membership action for the case. Besides the menu's handle, only
 * the role last given is remembered here. A viewer who has no membership of the case sees nothing.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { MEMBERSHIP_ROLE_TO_NAME } from '@/base/enums';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { itemMembershipActions } from '@/domain/access/actions';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { inboxActions } from '@/domain/inbox/actions';
import { FeedUpdateMode } from '@/models/feed';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { ItemMembership } from '@/models/membership';
import { closeCase } from '@/navigation/closeCase';
import { onFailure } from '@/runtime/callbacks';
import type { AppState } from '@/runtime/store/state';
import { LARGE_HIT_SLOP } from '@/ui/dimensions';
import { Icon, IconType } from '@/ui/icons/Icon';
import { showFailure } from '@/ui/overlay/failures';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { CvnTooltip, type CvnTooltipHandle } from '@/ui/tooltip/CvnTooltip';
import { Divider, DividerType } from '@/ui/widgets/Divider';
import { rolesToOffer } from './roles';

interface Props {
  itemIsrl: ISRL;
  membership: ItemMembership;
  /**
   * Necessary but not sufficient: the roles of the viewer and the member must allow a change too.
   */
  editable: boolean;
}

const Choice = ({ title, color, onPress }: { title?: string; color?: string; onPress(): void }) => (
  <CvnPressableOpacity role="menuitem" onPress={onPress} style={styles.choice}>
    <Text type={TextClass.p5} isBold style={color ? { color } : undefined}>
      {title}
    </Text>
  </CvnPressableOpacity>
);

/** A member's role; for those who may change it, the way to do so or to remove the member. */
export const MemberRole = ({ itemIsrl, membership, editable }: Props) => {
  const dispatch = useDispatch();
  const { colors } = useTheme();
  const menu = useRef<CvnTooltipHandle>(null);
  // A ref rather than state, because failure callbacks created by earlier choices must read the
  // newest value, and changing it needs no render.
  const given = useRef('');
  const mine = useSelector((state: AppState) => itemSettingSelectors.myItemMembership(state, { itemIsrl }));
  const isTraining = useSelector((state: AppState) =>
    itemSettingSelectors.isTrainingCase(state, { itemIsrl }),
  );
  // Has to stay below the hooks, which must run in the same order on each render.
  if (!mine) return null;

  const label = (
    <Text type={TextClass.p5} isBold>
      {MEMBERSHIP_ROLE_TO_NAME[membership.role ?? '']}
    </Text>
  );
  // False when not editable, undefined when the roles forbid it; both lead to the bare label. A
  // manager facing a solver gets four roles, while a manager facing an admin gets undefined.
  const roles = editable && rolesToOffer(mine, membership, isTraining);
  if (!roles) return label;

  // The trailing arguments that both membership actions share. `as const` keeps them a tuple,
  // without which they could not be spread into a call with fixed parameters.
  const ofCase = (onDone?: () => void, tellFailure = showFailure) =>
    [itemIsrl.objectUuid ?? '', itemIsrl.classId, onDone, onFailure(tellFailure)] as const;
  // If Solver is chosen and then Manager, `given` holds Manager, so a late failure of the Solver
  // request compares unequal and stays silent, while a failure of the Manager request is shown.
  const give = (role: string) => {
    menu.current?.hide();
    given.current = role;
    // Of a role that hung, and was replaced meanwhile, nobody needs to hear.
    const tell: typeof showFailure = (errors) => given.current === role && showFailure(errors);
    // The role alone: the member may have hidden their name since this list was fetched.
    dispatch(
      itemMembershipActions.putItemMemberships([{ id: membership.id, role }], ...ofCase(undefined, tell)),
    );
  };
  // Serves both for removing somebody else and for leaving; only leaving hands over `forget` as
  // the callback.
  const remove = async () => {
    menu.current?.hide();
    const isLeaving = membership.id === mine.id;
    // First, or the case would turn into one to solve, and take its solver in again.
    if (isLeaving) await closeCase(isrlUtils.toString(itemIsrl));
    // The member is named by agent and not by membership id, so an invitation that has no id yet
    // can be removed as well.
    const agent = ItemMembership.getMemberIsrl(membership);
    const forget = () => {
      dispatch(inboxActions.getCurrentInboxFeed({ updateMode: FeedUpdateMode.MERGE_OR_RESET }));
      dispatch(itemMembershipActions.deleteAuthData(itemIsrl.objectUuid ?? ''));
    };
    dispatch(itemMembershipActions.deleteItemMemberships([agent], ...ofCase(isLeaving ? forget : undefined)));
  };

  // Taps on the content do not dismiss the tooltip, so `give` and `remove` each have to hide it
  // themselves.
  return (
    <CvnTooltip
      ref={menu}
      style={styles.trigger}
      pressableCompProps={{ hitSlop: LARGE_HIT_SLOP }}
      dismissOnContentTap={false}
      comp={
        <View role="menu">
          {/* The service knows nobody by their role whose invitation is still on its way. */}
          {membership.id && (
            <>
              {roles.map((role) => (
                <Choice key={role} title={MEMBERSHIP_ROLE_TO_NAME[role]} onPress={() => give(role)} />
              ))}
              <Divider type={DividerType.Horizontal} color={colors.divider} />
            </>
          )}
          <Choice title={t('remove')} color={colors.red} onPress={remove} />
        </View>
      }
    >
      {label}
      <Icon type={IconType.CHEVRON_DOWN} iconSize={10} />
    </CvnTooltip>
  );
};

const styles = StyleSheet.create({
  trigger: { flexDirection: 'row', alignItems: 'center', gap: spacingScale.tiny },
  choice: { minWidth: 100, paddingVertical: spacingScale[2] },
});
