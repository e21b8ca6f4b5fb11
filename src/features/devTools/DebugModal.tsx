/*
 * Draws an overlay of hand tools for opening an item by its hash, resetting fields of the user,
 * switching pushes, deleting a solve, fetching prices and reporting a test error. The small parts
 * at the top give each group its caption and row, and translate the string keys they are given.
 * Text typed into an entry stays in that entry until it is entered, then goes trimmed to the
 * handler of its group. Nearly all handlers end in a dispatch; the test error goes straight to the
 * error reports. The modal keeps no state of its own and waits for no result.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { NOTIFICATION_PREFERENCE_OBJECT_IDS, PREFERENCE_TYPE } from '@/base/enums';
import { captureException } from '@/base/reports';
import { spacingScale } from '@/base/spacing';
import { type StringKey, t } from '@/base/strings';
import { insightActions } from '@/domain/insights/actions';
import { myUserActions } from '@/domain/myUser/actions';
import { orderActions } from '@/domain/orders/actions';
import { mapClientTutorialsToServer, mapServerTutorialsToClient } from '@/domain/tutorial/mapping';
import { isrlUtils } from '@/models/isrl';
import { API_FIELDS } from '@/models/user';
import { kvoActions } from '@/runtime/links/actions';
import { Button } from '@/ui/button/Button';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { Icon, IconType } from '@/ui/icons/Icon';
import { TextEntryInput } from '@/ui/input/TextEntryInput';
import { RowBoundary } from '@/ui/list/RowBoundary';
import { ScrollArea } from '@/ui/section/ScrollArea';
import { PlainText } from '@/ui/text/PlainText';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';

/**
 * Takes the caption as a string key, not as finished text. The children share one row that wraps,
 * so further tools move to the next line instead of being squeezed.
 */
const Section = ({
  caption,
  testID,
  children,
}: {
  caption: StringKey;
  testID: string;
  children: ReactNode;
}) => (
  <View testID={testID} style={styles.section}>
    <PlainText type={TextClass.p3}>{t(caption)}</PlainText>
    <View style={styles.row}>{children}</View>
  </View>
);

const Tool = ({ title, onPress }: { title: StringKey; onPress(): void }) => (
  <Button title={t(title)} textClass={TextClass.p4} innerStyle={styles.tool} onPress={onPress} />
);

interface EntryProps {
  placeholder: StringKey;
  action: StringKey;
  /**
   * Gets the text without blanks at its ends, and is not called when nothing is left.
   */
  onEnter(text: string): void;
}

/**
 * The text stays in the field after it is entered, so the same value can be sent again with
 * another press.
 */
const Entry = ({ placeholder, action, onEnter }: EntryProps) => {
  const [text, setText] = useState('');
  // Serves both the keyboard's submit key and the button, so both follow one rule: " abc " is
  // passed on as "abc", and a field of blanks does nothing.
  const enter = () => {
    if (text.trim()) onEnter(text.trim());
  };
  // A fragment and not a view: field and button must be direct children of the section's row,
  // where the `fill` style gives the field the width that the button leaves.
  return (
    <>
      <View style={styles.fill}>
        <TextEntryInput
          testID="Input"
          aria-label={t(placeholder)}
          placeholder={t(placeholder)}
          autoCapitalize="none"
          autoFocus={false}
          multiline={false}
          minimumHeight={36}
          value={text}
          onChangeText={setText}
          onSubmitEditing={enter}
        />
      </View>
      <Tool title={action} onPress={enter} />
    </>
  );
};

/**
 * Turns both kinds of bad input into null, text that makes the decoder throw and text that decodes
 * without a class id, so that a caller needs a single check.
 */
const readIsrl = (text: string) => {
  try {
    const isrl = isrlUtils.fromString(text);
    // Some texts decode without a complaint, and name nothing.
    return isrl.classId ? isrl : null;
  } catch {
    return null;
  }
};

export const DebugModal = ({ navigation }: DialogRoute) => {
  const dispatch = useDispatch();
  const { gray2 } = useTheme().colors;
  const close = useClosing(navigation);
  // Calls `close` without arguments, so whatever a press or the backdrop hands to its handler does
  // not reach it.
  const dismiss = () => close();

  // Starts from an empty server record and maps it to the client's form and back. So the names of
  // the tutorials need not be known here, and a change to the mapping is followed by itself.
  const forgetTutorials = () => {
    const noneSeen = mapServerTutorialsToClient({});
    // Only this field is put into the update.
    const userDict = { [API_FIELDS.TUTORIALS_COMPLETED]: mapClientTutorialsToServer(noneSeen) };
    dispatch(myUserActions.updateUser({ userDict }));
  };
  // Both buttons come through here and differ only in `isOn`; the entry they set is the one for
  // pushes of any reason.
  const switchPushes = (isOn: boolean) =>
    dispatch(
      myUserActions.changeUserNotificationPreferenceMap(
        NOTIFICATION_PREFERENCE_OBJECT_IDS.ANY_REASON_PUSH,
        isOn,
        PREFERENCE_TYPE.NOTIFICATION,
      ),
    );
  // Acts at once, with no question in between. Text that gives no ISRL is dropped before anything
  // is dispatched, and the overlay stays as it is.
  const deleteSolve = (text: string) => {
    const isrl = readIsrl(text);
    if (isrl) dispatch(insightActions.deleteContextInsight(isrl));
  };

  // The panel has a fixed height, so the sections scroll beneath a header that stays. With taps
  // handled by the children, a button works at the first press even while the keyboard is open.
  return (
    <CvnOverlay aria-label={t('debug_title')} onBackdropPress={dismiss} overlayStyle={styles.panel}>
      <View style={styles.header}>
        <PlainText type={TextClass.p2} isBold role="heading">
          {t('debug_title')}
        </PlainText>
        <Icon type={IconType.CLOSE} color={gray2} strokeWidth={2.5} testID="Close" onPress={dismiss} />
      </View>
      <ScrollArea keyboardShouldPersistTaps="handled">
        <Section caption="debug_open_hash" testID="OpenCase">
          <Entry
            placeholder="debug_item_hash"
            action="open"
            onEnter={(hash) => dispatch(kvoActions.getAndProcessInstructionMessage(hash))}
          />
        </Section>
        <Section caption="debug_reset_user_fields" testID="ResetUser">
          <Tool title="profile" onPress={() => dispatch(myUserActions.resetUserProfile())} />
          <Tool title="debug_viewed_tutorials" onPress={forgetTutorials} />
        </Section>
        <Section caption="debug_push_notifications_title" testID="SetUserPushNotificationPreferences">
          <Tool title="debug_turn_on" onPress={() => switchPushes(true)} />
          <Tool title="debug_turn_off" onPress={() => switchPushes(false)} />
        </Section>
        <Section caption="debug_delete_solve_isrl" testID="ResetSolve">
          <Entry placeholder="isrl_string" action="delete" onEnter={deleteSolve} />
        </Section>
        <Section caption="debug_order_debug_helper" testID="FetchOrderPrice">
          <Tool title="debug_fetch_order_price" onPress={() => dispatch(orderActions.getOrderPricing())} />
        </Section>
        <Section caption="debug_throw_sentry_error" testID="SentryError">
          {/* Thrown out of a press, it would end a released app on a phone. */}
          <Tool
            title="debug_throw_sentry_error"
            onPress={() => captureException(new Error(t('debug_manual_sentry_error')))}
          />
        </Section>
      </ScrollArea>
    </CvnOverlay>
  );
};

/**
 * The boundary has to stand outside the modal to cover the modal's own hooks as well as what it
 * draws. There is no record to go with it, hence the null.
 */
export const WrappedDebugModal = (props: DialogRoute) => (
  <RowBoundary record={null}>
    <DebugModal {...props} />
  </RowBoundary>
);

/**
 * The height of `tool` equals the minimum height of the entry's field, 36, so the two line up in
 * their row; change them together.
 */
const styles = StyleSheet.create({
  panel: { width: 300, height: 550, marginHorizontal: 0, padding: spacingScale.small },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  section: { gap: spacingScale[1], padding: spacingScale[1], paddingBottom: spacingScale[2] },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacingScale[2] },
  fill: { flex: 1 },
  tool: { height: 36, paddingHorizontal: spacingScale.small },
});
