import { afterRestart } from '@/domain/insights/unsent';
import { INSIGHT_DATA_FIELDS_TO_NOT_PERSIST, InsightData } from '@/models/insightData';
import { Item } from '@/models/item';
import { createKeyToImmerObjStateTransform } from '@/runtime/persistence/transforms';
import { without } from '@/runtime/persistence/without';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';

const MAX_CASES = 128;

export const ItemTransform = createKeyToImmerObjStateTransform<Item>({
  appStateFieldIndex: AppStateFieldsIndex.ITEM,
  toJsFn: Item.toJS,
  fromJsFn: Item.fromJS,
  maxPersistNumKeys: MAX_CASES,
});

export const InsightTransform = createKeyToImmerObjStateTransform<InsightData>({
  appStateFieldIndex: AppStateFieldsIndex.INSIGHT,
  toJsFn: (insightData) => without(InsightData.toJS(insightData, false), INSIGHT_DATA_FIELDS_TO_NOT_PERSIST),
  fromJsFn: (stored) => afterRestart(InsightData.fromJS(stored)),
  maxPersistNumKeys: MAX_CASES,
  maxPersistKeyComparatorField: 'updatedLastInReducer',
});
