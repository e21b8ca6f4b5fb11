import { select } from 'typed-redux-saga';
import { fill, t } from '@/base/strings';
import { stripXml } from '@/models/markup/parse';
import { ACTION_TYPE_HIDE_ERROR_DIALOG } from '@/runtime/errorDialog/actions';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { errorSelectors } from '@/runtime/errorDialog/selectors';
import { storeDispatch, storeState } from '@/runtime/store/handles';
import { every, type Watcher } from '@/runtime/watchers';
import { allSteps, stepNamed, stepTaken } from './slice';

const textOf = (value: unknown) =>
  stripXml({ xmlString: `${(value as { name?: string } | null)?.name ?? value ?? ''}` });

/** There is one dialog for everything: a question waits until that is free, and comes again where it was replaced. */
function* askWhichStays() {
  const step = (yield* select(allSteps)).find(({ stage }) => stage === 'asked');
  if (!step?.clash || (yield* select(errorSelectors.error))) return;
  const { label = t('changed_meanwhile_other'), ...clash } = step.clash;
  const decide = (isOurs: boolean) => () => {
    const held = stepNamed(storeState(), step);
    if (held)
      storeDispatch(
        stepTaken({
          ...held,
          stage: 'left',
          clash: undefined,
          decided: [...(held.decided ?? []), { ...clash, isOurs }],
        }),
      );
    CvnAlertModal.dismiss();
    if (held?.action) storeDispatch(held.action);
  };
  const [theirs, ours] = [textOf(clash.theirs), textOf(clash.ours)];
  CvnAlertModal.alert(
    t('changed_meanwhile_title'),
    fill(t('changed_meanwhile_desc'), { '%label': label, '%s': theirs, '%e': ours }),
    [
      { title: t('changed_meanwhile_theirs'), type: ButtonClass.secondary, onPress: decide(false) },
      { title: t('changed_meanwhile_ours'), type: ButtonClass.primary, onPress: decide(true) },
    ],
  );
}

export const whichStaysSagas: Watcher[] = [
  every([stepTaken.type, ACTION_TYPE_HIDE_ERROR_DIALOG], askWhichStays),
];
