/*
 * Shows a case's members as a band whose open state belongs to the parent. A press does not set
 * that state: it asks ItemMembers, through its handle, to toggle, and the panel's own onToggle
 * then reports to the parent, which passes isOpen back in. Openings are tracked on the way.
 */
import { useRef } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { ANALYTICS_ACTION_EVENTS } from '@/base/analytics';
import { CASE_SUMMARY_TO_FIELD } from '@/base/analyticsEvents';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { memberFilterForCase } from '@/domain/access/memberFilter';
import { ItemMembers, type ItemMembersHandle } from '@/features/members/ItemMembers';
import type { ISRL } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';
import { CvnPressable } from '@/ui/press/CvnPressable';
import { useTheme } from '@/ui/theme/useTheme';
import { useCaseTracking } from './useCaseFacts';

interface Props {
  itemIsrl: ISRL;
  isOpen: boolean;
  /**
   * While open, the strip pads its bottom by this height less the standard spacing, so the list
   * can end above the card. A height smaller than that spacing gives a padding of 0, not a
   * negative one.
   */
  cardHeight: number;
  onToggle(isOpen: boolean): void;
}

/** Who is behind the case, in one line that opens into a list. */
export const MemberStrip = ({ itemIsrl, isOpen, cardHeight, onToggle }: Props) => {
  const { primaryBackground } = useTheme().colors;
  const panel = useRef<ItemMembersHandle>(null);
  const filter = useSelector((state: AppState) => memberFilterForCase(state, { itemIsrl }));
  const trackCase = useCaseTracking(itemIsrl);
  // Once open there is no handler, so presses on the band do nothing and the button over the icon
  // is not rendered. Closing is left to the panel.
  const open = isOpen ? undefined : () => panel.current?.toggle({ toggled: true });

  return (
    // The whole band takes a press. It holds buttons, so for keys and screen readers its icon is the control.
    <Pressable
      accessible={false}
      tabIndex={-1}
      onPress={open}
      style={[
        { backgroundColor: primaryBackground },
        isOpen && { flex: 1, paddingBottom: Math.max(0, cardHeight - spacingScale.standard) },
      ]}
    >
      {open && <CvnPressable aria-label={t('members')} onPress={open} style={styles.overIcon} />}
      <ItemMembers
        ref={panel}
        itemIsrl={itemIsrl}
        editable={false}
        showShareBar={false}
        customMemberFilter={filter}
        onToggle={({ toggled }) => {
          // Closing the list passes through here too, with toggled false, and is reported to the
          // parent but not tracked.
          if (toggled) trackCase(CASE_SUMMARY_TO_FIELD, ANALYTICS_ACTION_EVENTS.CLICKED);
          onToggle(toggled);
          return false;
        }}
      />
    </Pressable>
  );
};

/**
 * The button is laid over the panel's left edge at full height and takes no room in the layout, so
 * the panel does not shift when it goes.
 */
const styles = StyleSheet.create({
  overIcon: { position: 'absolute', zIndex: 1, top: 0, bottom: 0, left: spacingScale[2], width: 40 },
});
