/*
 * Hosts the expanded members panel in two ways: as a full screen and as a popup. Both spread their
 * route params into a shared inner panel, which turns the string from the route into an isrl and
 * makes Done close the host. They differ in what surrounds the panel and in the style they give
 * it.
 */
import { StyleSheet, View } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { isrlUtils } from '@/models/isrl';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { CvnModal } from '@/ui/dialog/CvnModal';
import { KeyboardAvoidingView } from '@/ui/dialog/KeyboardAvoidingView';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { useFocusNet } from '@/ui/hooks/useFocusNet';
import { useInsets } from '@/ui/hooks/useInsets';
import { useIsKeyboardShowing } from '@/ui/keyboard/useIsKeyboardShowing';
import { noOutline } from '@/ui/motion/webStyles';
import { useTheme } from '@/ui/theme/useTheme';
import { ItemMembers, type ItemMembersProps } from './ItemMembers';

interface Params extends Pick<ItemMembersProps, 'editable' | 'customMemberFilter' | 'showShareBar'> {
  itemIsrlStr: string;
}

/**
 * Merges these route names into the app's own list of params, so that navigating to them is
 * checked against Params.
 */
declare module '@/navigation/params' {
  interface RouteParams {
    ItemMembersScreen: Params;
    ItemMembersScreenModal: Params;
    ItemMembersModalPopup: Params;
  }
}

const POPUP_WIDTH = 600;

/**
 * Partial because the route may come without params; itemIsrlStr can then be undefined.
 */
interface PanelProps extends Partial<Params>, Pick<ItemMembersProps, 'style'> {
  close(): void;
}

/**
 * Draws nothing when the string gives no isrl. Done returns true after closing, which keeps
 * ItemMembers from also collapsing its panel while the host goes away.
 */
const Panel = ({ itemIsrlStr, editable, customMemberFilter, showShareBar, close, style }: PanelProps) => {
  const itemIsrl = isrlUtils.fromAny(itemIsrlStr);
  const onDone = () => {
    close();
    return true;
  };
  return (
    itemIsrl && (
      <ItemMembers
        showFullScreen
        {...{ itemIsrl, editable, customMemberFilter, showShareBar, onDone, style }}
      />
    )
  );
};

export const ItemMembersScreen = ({ navigation, route }: DialogRoute<Params>) => {
  const close = useClosing(navigation);
  const net = useFocusNet(undefined, true);
  const { bottom } = useInsets();
  const { isKeyboardShowing } = useIsKeyboardShowing();
  // The bottom inset is left out while the keyboard shows or when the share bar is switched off.
  // With an inset of 34, an absent showShareBar still gives 34, since just an explicit false
  // counts.
  const paddingBottom = isKeyboardShowing || route?.params?.showShareBar === false ? 0 : bottom;
  return (
    <BackgroundScreen showBackgroundImage={false}>
      <KeyboardAvoidingView style={styles.grows}>
        <View ref={net} tabIndex={-1} style={[styles.grows, noOutline]}>
          <Panel {...route?.params} close={close} style={{ paddingBottom }} />
        </View>
      </KeyboardAvoidingView>
    </BackgroundScreen>
  );
};

/** For two panes. */
export const ItemMembersModal = ({ navigation, route }: DialogRoute<Params>) => {
  const close = useClosing(navigation);
  // The panel's own dark one is that of the dimmed screen around the popup.
  const { primaryBackground } = useTheme().colors;
  return (
    <CvnModal
      aria-label={t('members')}
      closeHandler={() => close()}
      popupContainerStyle={styles.container}
      popupKeyboardAvoidingViewStyle={styles.grows}
      popupStyle={styles.popup}
    >
      <Panel {...route?.params} close={close} style={{ backgroundColor: primaryBackground }} />
    </CvnModal>
  );
};

/**
 * The container is wider than the popup by the standard spacing on either side, so the popup can
 * reach its full 600 with that room around it.
 */
const styles = StyleSheet.create({
  grows: { flex: 1 },
  container: {
    flexGrow: 1,
    height: '100%',
    maxWidth: POPUP_WIDTH + 2 * spacingScale.standard,
    justifyContent: 'center',
  },
  popup: { flexGrow: 1, flexBasis: 0, maxWidth: POPUP_WIDTH, padding: 0, overflow: 'hidden' },
});
