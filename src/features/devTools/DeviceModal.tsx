/*
 * Shows a dialog with the identifiers and platform facts of the device. The push token is asked
 * for through `useAsked` and arrives later, the device id comes from the store, and the type and
 * system name are plain imported values. The lines for the id and the token hand their value to
 * `copyAndTell` when pressed, and the backdrop and the header close by the same `dismiss`.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { deviceType, systemName } from '@/base/device/info';
import { fetchPushToken } from '@/base/device/push';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { copyAndTell } from '@/features/sharing/offer';
import { deviceId } from '@/runtime/appInfo/persistedSelectors';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { DialogHeader } from '@/ui/dialog/DialogHeader';
import { overlayBox } from '@/ui/dialog/overlayBox';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { CvnPressableOpacity } from '@/ui/press/CvnPressableOpacity';
import { PlainText } from '@/ui/text/PlainText';
import { TextClass } from '@/ui/text/textClasses';
import { useAsked } from './useAsked';

interface LineProps {
  label: string;
  value?: string | null;
}

/**
 * Kept as a string because JSX drops a trailing space at the end of a line of text.
 */
const SEPARATOR = ': ';

const Line = ({ label, value }: LineProps) => (
  <PlainText type={TextClass.p3} style={styles.line}>
    <PlainText type={TextClass.p3} isBold>
      {label}
    </PlainText>
    {SEPARATOR}
    {value}
  </PlainText>
);

/**
 * A press does nothing while the value is null, undefined or empty, as `value &&` stops before the
 * copy.
 */
const LineToCopy = ({ label, value }: LineProps) => (
  <CvnPressableOpacity onPress={() => value && copyAndTell(value)}>
    <Line label={label} value={value} />
  </CvnPressableOpacity>
);

/** What staff need to find this device in the service's records. */
export const DeviceModal = ({ navigation, onDismiss }: DialogRoute & { onDismiss?(): void }) => {
  // Undefined until the answer comes, and for good if the ask fails; null is an answer that there
  // is no token. Only null brings the text that says so, while undefined leaves a line without a
  // value.
  const token = useAsked(fetchPushToken);
  const close = useClosing(navigation);
  const dismiss = () => close(onDismiss);
  return (
    <CvnOverlay aria-label={t('device_title')} onBackdropPress={dismiss} overlayStyle={overlayBox}>
      <DialogHeader title={t('device_title')} onClose={dismiss} />
      <LineToCopy label={t('device_id')} value={useSelector(deviceId)} />
      {token === null ? (
        <Line label={t('fcm_token')} value={t('device_no_push_token')} />
      ) : (
        <LineToCopy label={t('fcm_token')} value={token} />
      )}
      <Line label={t('device_type')} value={deviceType} />
      <Line label={t('system_name')} value={systemName} />
    </CvnOverlay>
  );
};

const styles = StyleSheet.create({ line: { paddingVertical: spacingScale[1] } });
