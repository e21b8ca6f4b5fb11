/*
 * Puts the order form into a popup and links it to the route that opened it. Route parameters
 * become form props, and cancelling just closes the popup. A successful order closes it first and
 * then calls the opener's callback.
 */
import { StyleSheet } from 'react-native';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { COLUMN_WIDTH } from '@/ui/card/column';
import { CvnModal } from '@/ui/dialog/CvnModal';
import { type DialogRoute, useClosing } from '@/ui/dialog/useClosing';
import { ItemOrder } from './ItemOrder';
import { type OrderParams, propsOfRoute } from './orderRoute';

/** The order form in a popup. */
export const ItemOrderModal = ({ navigation, route }: DialogRoute<OrderParams>) => {
  const close = useClosing(navigation);
  // Wrapped so that no argument from a press reaches close, which takes its first argument as a
  // callback.
  const cancel = () => close();
  const { onOrderSuccess, ...props } = propsOfRoute(route?.params);
  return (
    <CvnModal
      aria-label={t('item_order_engagement_title')}
      closeHandler={cancel}
      popupContainerStyle={styles.container}
      popupStyle={styles.popup}
    >
      <ItemOrder
        {...props}
        onCancel={cancel}
        onOrderSuccess={(ordered) => {
          // A second press on Post would order once more.
          close();
          onOrderSuccess?.(ordered);
        }}
        analyticsLocation="ItemOrderModal"
      />
    </CvnModal>
  );
};

/**
 * The popup gives up its side and bottom padding because ItemOrder brings its own margins.
 */
const styles = StyleSheet.create({
  container: { flex: 1, maxWidth: COLUMN_WIDTH + 2 * spacingScale.standard },
  popup: { flexGrow: 1, paddingHorizontal: 0, paddingBottom: 0, overflow: 'hidden' },
});
