/*
 * Lays out the order form, from the title down to the total cost and the buttons. The values and
 * the actions for posting and cancelling come from useOrderForm; the component wires them to the
 * rows and itself keeps only a ref to the offer field. The panel size has two inputs, a slider in
 * the form and a dialog, which report through different form methods. While the form is busy, the
 * fields, the scrolled content and the buttons are shut off together. The popup, the screen and
 * the workspace card all wrap this component.
 */
import { useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ITEM_ORDER_EDIT_GROUPS, ITEM_ORDER_EDIT_PANEL, ITEM_ORDER_EDIT_TAGS } from '@/base/analyticsEvents';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { spacingScale } from '@/base/spacing';
import { t } from '@/base/strings';
import { TagInputWidget } from '@/features/tags/TagInputWidget';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { appInfoActions } from '@/runtime/appInfo/actions';
import { PrimarySecondaryCTARow } from '@/ui/dialog/PrimarySecondaryCTARow';
import type { TextInputHandle } from '@/ui/input/TextInput';
import { CvnToast, ToastType } from '@/ui/overlay/CvnToast';
import { Text } from '@/ui/text/Text';
import { TextClass } from '@/ui/text/textClasses';
import type { Theme } from '@/ui/theme/themes';
import { useStyles, useTheme } from '@/ui/theme/useTheme';
import { AnonymityFooter } from '@/ui/widgets/AnonymityFooter';
import { Divider, DividerType } from '@/ui/widgets/Divider';
import { AgentPanelInput } from './AgentPanelInput';
import type { ItemOrderProps } from './itemOrderProps';
import { OfferRow, ParameterRow, TitleField, TotalRow } from './orderRows';
import { useOrderForm } from './useOrderForm';

/** Orders paid answers to a question from a panel of experts. It has its own side margins. */
export const ItemOrder = (props: ItemOrderProps) => {
  const dispatch = useDispatch();
  const styles = useStyles(_styles);
  const { divider, primaryGradient } = useTheme().colors;
  const form = useOrderForm(props);
  // A new field needs isBusy too: the locked style stops touches in the scrolled content, while
  // editable stops typing into a field that already has the focus.
  const { flags, isBusy, panelSize, trackClick } = form;
  const offerField = useRef<TextInputHandle>(null);
  // Shared by the slider in the form and the dialog, so both carry the same texts. The size is
  // read when a slider mounts, so the dialog opens at the one the form holds at that moment.
  const panel = {
    titleText: t('expert_panel_input_title'),
    tooltipText: t('expert_panel_input_tooltip_text'),
    defaultPanelSize: panelSize,
  };

  const openPanelDialog = () => {
    // The parameters carry callbacks: the dialog calls onDone when finished, then persistSelect if
    // its box is ticked. Cancelling calls neither, so the form keeps its size.
    MainNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.AGENT_PANEL_MODAL, {
      ...panel,
      onDone: (choice) => {
        // The size goes to the form at once and only the focus waits for the timer. The optional
        // call there covers a form that has been unmounted by then.
        form.setPanelSize(choice.panelSize);
        // Until the dialog has gone, it keeps the focus to itself.
        setTimeout(() => offerField.current?.focus(), DEFAULT_TRANSITION_ANIMATION_DURATION);
      },
      // Changes only the stored default count; the size for the present order was already set by
      // onDone.
      persistSelect: ({ updatedDefaultCount }) =>
        dispatch(appInfoActions.setExpertDefaultCount(updatedDefaultCount)),
    });
    // Tracks the opening of the dialog, whether or not a size is then chosen.
    trackClick(ITEM_ORDER_EDIT_PANEL);
  };

  const tellOfGroups = () => {
    new CvnToast({
      type: ToastType.WARNING,
      title: t('feature_wip_title'),
      desc: t('feature_wip_desc'),
    }).show();
    trackClick(ITEM_ORDER_EDIT_GROUPS);
  };

  // Post is disabled while busy and also when the ITEM_ORDER_REQUEST_EXPERTS flag is off; Cancel
  // is disabled only while busy.
  return (
    <View style={[styles.container, props.style]}>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        alwaysBounceVertical={false}
        // What is changed while the order is on its way would go nowhere.
        contentContainerStyle={isBusy && styles.locked}
      >
        <View style={styles.fields}>
          <TitleField title={form.title} editable={!isBusy} onChange={form.setTitle} />
          <TagInputWidget
            ref={form.tagField}
            leavesNew
            editable={!isBusy}
            tags={form.tags}
            displayTextClass={TextClass.p5}
            onUpdate={({ tags }) => {
              form.setTags(tags);
              trackClick(ITEM_ORDER_EDIT_TAGS);
            }}
          />
          <AgentPanelInput {...panel} onUpdate={(choice) => form.hearSlider(choice.panelSize)} />
          <ParameterRow
            title={t('panel_size')}
            value={`${panelSize} ${panelSize === 1 ? t('expert') : t('experts').toLowerCase()}`}
            onPress={openPanelDialog}
          />
          {flags.ITEM_ORDER_TARGET_GROUPS ? (
            <ParameterRow
              title={t('target_groups')}
              value={form.group?.fullName ?? ''}
              onPress={tellOfGroups}
            />
          ) : null}
          <OfferRow
            ref={offerField}
            offer={form.offer}
            minPrice={form.minPrice}
            editable={!isBusy}
            hasButtons={flags.ITEM_ORDER_IMPACT_INCREMENT_BUTTONS}
          />
        </View>
        <AnonymityFooter
          text={t('item_order_post_anonymously')}
          isAnonymous={form.isAnonymous}
          onChange={form.setIsAnonymous}
          style={[styles.anonymity, props.anonymousFooterStyle]}
        />
      </ScrollView>
      {/* Outside the scrolling, like Post: whoever can press that sees what it costs, and who will read. */}
      <View style={styles.total}>
        <Divider type={DividerType.Horizontal} color={divider} />
        <TotalRow impactCost={form.impactCost} />
        <Text type={TextClass.p5}>{t('item_order_readers')}</Text>
      </View>
      <PrimarySecondaryCTARow
        secondaryProps={{ title: t('cancel'), isDisabled: isBusy }}
        onSecondaryPress={form.cancel}
        primaryProps={{
          title: t('post'),
          gradient: primaryGradient,
          isDisabled: isBusy || !flags.ITEM_ORDER_REQUEST_EXPERTS,
        }}
        onPrimaryPress={form.post}
        style={styles.buttons}
      />
    </View>
  );
};

/**
 * The side margin is set on fields, total and buttons separately and not on the container, so the
 * anonymity band's background can reach both edges. A host that added horizontal padding would
 * narrow the band and widen the margins.
 */
export const _styles = ({ colors }: Theme) => ({
  container: { flexShrink: 1, backgroundColor: colors.primaryBackground },
  locked: { pointerEvents: 'none' as const },
  fields: { gap: spacingScale[3], paddingHorizontal: spacingScale.standard, paddingBottom: spacingScale[3] },
  anonymity: { backgroundColor: colors.secondaryBackground },
  total: { gap: spacingScale[2], paddingHorizontal: spacingScale.standard },
  buttons: { flexGrow: 0, paddingHorizontal: spacingScale.standard, paddingVertical: spacingScale[3] },
});
