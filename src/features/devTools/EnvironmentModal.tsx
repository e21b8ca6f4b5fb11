/*
 * Turns the stored sync state and the installed update into lines of text, and a press on a
 * channel into a store action. `statusLines` does the wording from two sources: the version in the
 * store, which can change while the dialog is open, and the installed update, which `useAsked`
 * brings later. A switch that is refused or reports an error leaves its message in local state,
 * shown above the lines until the next permitted choice clears it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { fetchInstalledUpdate, type InstalledUpdate } from '@/base/device/updates';
import { IS_PROD } from '@/base/settings';
import { spacingScale } from '@/base/spacing';
import { fill, t } from '@/base/strings';
import { appInfoLaunchActions, type CodePushVersion, type UpdateChannel } from '@/runtime/appInfo/actions';
import { CODE_PUSH_SYNC_STATUS_TO_TEXT, type CodePushSyncStatus } from '@/runtime/appInfo/codePushStatus';
import { codePushVersion } from '@/runtime/appInfo/persistedSelectors';
import { Button } from '@/ui/button/Button';
import { ButtonClass } from '@/ui/button/buttonClasses';
import { CvnOverlay } from '@/ui/dialog/CvnOverlay';
import { DialogHeader } from '@/ui/dialog/DialogHeader';
import { DialogText } from '@/ui/dialog/DialogText';
import { overlayBox } from '@/ui/dialog/overlayBox';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { PlainText } from '@/ui/text/PlainText';
import { TextClass } from '@/ui/text/textClasses';
import { useTheme } from '@/ui/theme/useTheme';
import { useAsked } from './useAsked';

/**
 * Pairs of a button title and the channel that goes into the action. The channel is also the React
 * key, so it must stay unique, and `as const` keeps it a literal that the compiler can check
 * against `UpdateChannel`.
 */
const CHANNELS = [
  ['Production', 'prod'],
  ['Beta', 'beta'],
  ['Staging', 'staging'],
  ['Dev', 'dev'],
  ['Temp', 'temp'],
] as const;

const MEGABYTE = 1024 * 1024;

/**
 * Gives two lines without a download, four with one, and three when `totalBytes` is 1. For
 * 2,621,440 of 5,242,880 bytes the last two are 5.000 MB and 50%.
 */
const statusLines = ({ syncStatus, downloadProgress }: CodePushVersion, update?: InstalledUpdate | null) => {
  // A status that the table lacks, or none at all, reads as unknown; the cast does not check the
  // value.
  const status =
    CODE_PUSH_SYNC_STATUS_TO_TEXT[syncStatus as CodePushSyncStatus] ?? t('environment_unknown_status');
  // Undefined counts like null here, so the local bundle is also named while the ask is under way
  // or after it has failed.
  const installed = update
    ? fill(t('environment_installed_update'), { '%version': update.appVersion, '%label': update.label })
    : t('environment_local_bundle');
  const lines = [`${t('code_push_sync_status')}: ${status}`, `${t('code_push_local_package')}: ${installed}`];
  if (!downloadProgress) return lines;
  const { receivedBytes, totalBytes } = downloadProgress;
  // Where only the share that has come is known, it is told as that of a single byte.
  const size = `${t('code_push_download_size')}: ${(totalBytes / MEGABYTE).toPrecision(4)} MB`;
  // A total of 0 is told as 0%, since the division 0 / 0 would print NaN.
  return [
    ...lines,
    ...(totalBytes === 1 ? [] : [size]),
    `${t('code_push_download_progress')}: ${totalBytes ? (100 * receivedBytes) / totalBytes : 0}%`,
  ];
};

/** Shows how the update over the air stands, and chooses the channel that it comes from. */
export const EnvironmentModal = ({ navigation, onDismiss }: DialogRoute & { onDismiss?(): void }) => {
  const dispatch = useDispatch();
  const { red } = useTheme().colors;
  // The empty object lets `statusLines` destructure and the buttons compare `environment` before
  // the store holds a version.
  const version = useSelector(codePushVersion) ?? {};
  const update = useAsked(fetchInstalledUpdate);
  const [error, setError] = useState('');
  const close = useClosing(navigation);
  const dismiss = () => close(onDismiss);

  // Without `IS_PROD` a press only shows a message and dispatches nothing. Otherwise the old
  // message is cleared before the dispatch, so that clearing cannot wipe out an error which the
  // callback sets.
  const choose = (channel: UpdateChannel) => {
    if (!IS_PROD) return setError(t('environment_not_enabled'));
    setError('');
    dispatch(appInfoLaunchActions.switchUpdateChannel(channel, () => setError(t('generic_error_title'))));
  };

  // Styles the channels that are not current. The current one is quaternary in either case but
  // stays pressable, so choosing it again dispatches the switch once more.
  const otherChannel = IS_PROD ? ButtonClass.primary : ButtonClass.destructive;
  return (
    <CvnOverlay aria-label={t('environment_title')} onBackdropPress={dismiss} overlayStyle={overlayBox}>
      <DialogHeader title={t('environment_title')} onClose={dismiss} />
      {error ? (
        <PlainText type={TextClass.p3} role="alert" style={{ color: red, fontStyle: 'italic' }}>
          {error}
        </PlainText>
      ) : null}
      <DialogText>
        {statusLines(version, update).map((line) => (
          <PlainText key={line} type={TextClass.p3}>
            {line}
          </PlainText>
        ))}
        <View style={styles.channels}>
          {CHANNELS.map(([title, channel]) => (
            <Button
              key={channel}
              title={title}
              type={channel === version.environment ? ButtonClass.quaternary : otherChannel}
              containerStyle={styles.wide}
              onPress={() => choose(channel)}
            />
          ))}
        </View>
      </DialogText>
    </CvnOverlay>
  );
};

const styles = StyleSheet.create({
  channels: { gap: spacingScale[3], marginTop: spacingScale.small, padding: spacingScale[1] },
  wide: { width: '100%' },
});
