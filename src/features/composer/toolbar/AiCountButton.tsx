/*
 * Shows the current count on a button and opens a dialog in which another one can be chosen. The
 * choice goes back through callbacks; only the user's lasting default is written to the store from
 * here.
 */
import { useDispatch, useSelector } from 'react-redux';
import { t } from '@/base/strings';
import { orderSelectors } from '@/domain/orders/selectors';
import { MainNavigationService } from '@/navigation/service';
import { appInfoActions } from '@/runtime/appInfo/actions';
import { ToolButton } from '@/ui/button/ToolButton';
import { IconType } from '@/ui/icons/Icon';

interface Props {
  count: number;
  disabled: boolean;
  onChoose(count: number): void;
  /** The dialog has ended, either way. */
  onReturn(): void;
}

/** How many AIs a question goes to; opens the dialog that changes it. */
export const AiCountButton = ({ count, disabled, onChoose, onReturn }: Props) => {
  const dispatch = useDispatch();
  const sizes = useSelector(orderSelectors.numMachinesAvailable);

  const open = () => {
    if (sizes.length === 0) return;
    // The percentile follows from the panel size: 1 gives 50, 3 gives 75 and 9 gives 90.
    MainNavigationService.navigate('AgentPanelModal', {
      titleText: t('chat_input_ais_title'),
      subtitleText: t('chat_input_ais_subtitle'),
      defaultPanelSize: count,
      valueData: sizes.map((individuals) => ({ individuals, percentile: (1 - 1 / (individuals + 1)) * 100 })),
      onDone: ({ panelSize }: { panelSize: number }) => {
        // The end of the dialog is reported before the new count. A cancel reports only the end,
        // so the count stays.
        onReturn();
        onChoose(panelSize);
      },
      onCancel: onReturn,
      persistSelect: ({ updatedDefaultCount }: { updatedDefaultCount: number }) =>
        dispatch(appInfoActions.setMachineDefaultCount(updatedDefaultCount)),
    });
  };

  return (
    <ToolButton icon={IconType.GROUP} title={`${count} ${t('ais')}`} disabled={disabled} onPress={open} />
  );
};
