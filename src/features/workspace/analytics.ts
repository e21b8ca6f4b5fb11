/*
 * Wraps `track` so that an event from the workspace names its source, the case and the case's
 * current item type; properties given by the caller are spread last and win over these.
 */
import { useSelector } from 'react-redux';
import { track } from '@/base/analytics';
import { itemSettingSelectors } from '@/domain/access/selectors';
import { type ISRL, isrlUtils } from '@/models/isrl';
import type { AppState } from '@/runtime/store/state';

/** `track`, with what every event of the workspace carries. */
export const useWorkspaceTrack = (itemIsrl: ISRL): typeof track => {
  const itemType = useSelector((state: AppState) => itemSettingSelectors.itemType(state, { itemIsrl }));
  return (object, action, properties) =>
    track(object, action, {
      source: 'create_case',
      item_type: itemType,
      context_isrl: isrlUtils.toString(itemIsrl),
      ...properties,
    });
};
