/*
 * Reads the tags of a case from the store and pairs them with a function that saves a changed
 * list, much like `useState` does.
 */
import { useDispatch, useSelector } from 'react-redux';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { itemActions } from '@/domain/items/actions';
import type { ISRL } from '@/models/isrl';
import type { Tag } from '@/models/tag';
import { onFailure } from '@/runtime/callbacks';
import type { AppState } from '@/runtime/store/state';
import { showFailure } from '@/ui/overlay/failures';

/** The tags of a case, and how to change them. */
export const useCaseTags = (itemIsrl: ISRL) => {
  const dispatch = useDispatch();
  const tags = useSelector((state: AppState) => itemSettingSelectors.itemTags(state, { itemIsrl }));
  // Takes the complete new list, not just the tag that was added; failures are shown to the user.
  const save = (changed: readonly Tag[]) =>
    dispatch(itemActions.putItemSettingsTags(itemIsrl, changed, undefined, onFailure(showFailure)));
  return [tags, save] as const;
};
