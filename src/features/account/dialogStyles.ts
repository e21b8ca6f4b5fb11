import { StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';

/** Shared by the dialogs of the account, so that they look like one family. */
export const dialogStyles = StyleSheet.create({
  paragraph: { marginTop: spacingScale[3] },
  row: { marginTop: spacingScale[3] },
  buttons: { flexGrow: 0, marginTop: spacingScale.standard },
  wideButton: { width: '100%' },
});
