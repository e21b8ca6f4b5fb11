import { useDispatch, useSelector } from 'react-redux';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { itemActions } from '@/domain/items/actions';
import type { ISRL } from '@/models/isrl';
import type { Tag } from '@/models/tag';
import { onFailure } from '@/runtime/callbacks';
import { onceOnline } from '@/runtime/store/onceOnline';
import type { AppState } from '@/runtime/store/state';
import { useStateAndRef } from '@/ui/hooks/state';
import { showFailure } from '@/ui/overlay/failures';

/**
 * The tags of a case as they are edited. Until the last change is stored it lies over the stored ones: the answer to
 * an earlier one would take away what was entered since.
 */
export const useCaseTags = (itemIsrl: ISRL) => {
  const dispatch = useDispatch();
  const stored = useSelector((state: AppState) => itemSettingSelectors.itemTags(state, { itemIsrl }));
  const [entered, setEntered, latest] = useStateAndRef<readonly Tag[] | undefined>(undefined);

  const save = (tags: readonly Tag[]) => {
    setEntered(tags);
    const isLatest = () => latest.current === tags;
    let isSentAgain = false;
    const fail: typeof showFailure = (errors) => {
      showFailure(errors);
      isSentAgain = onceOnline(() => isLatest() && save(tags));
    };
    const end = () => !isSentAgain && isLatest() && setEntered(undefined);
    dispatch(itemActions.putItemSettingsTags(itemIsrl, tags, undefined, onFailure(fail), end));
  };

  return [entered ?? stored, save] as const;
};
