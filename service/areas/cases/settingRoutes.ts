/*
 * Serves a case's settings, its status, and its posting and withdrawal. Each route ends in change,
 * which finds the case by the uuid in the path, checks one right, runs the route's own edit and
 * answers with the setting record. Routes differ in the action they ask for, and two of them
 * choose it from the request.
 */
import { type Call, get, post, put } from '../../router';
import { oneOf } from '../../shape';
import { readTagIds } from '../tags';
import { ITEM } from './itemRoutes';
import { type Case, now, publish, STATUSES, setStatus } from './records';
import { type Action, caseOfUuid, check } from './rights';
import { settingRecord } from './wire';

const AUDIENCES: Case['audience'][] = ['PRIV', 'PUB'];

/** Checks the right, makes the change and answers with the setting as it is then. */
function change(
  { state, me, params }: Pick<Call<'{uuid}'>, 'state' | 'me' | 'params'>,
  action: Action,
  make?: (item: Case) => void,
) {
  // The edit runs after the check, and the record is built after the edit, so the answer shows the
  // new values.
  const item = check(caseOfUuid(state, params.uuid), me, action);
  make?.(item);
  return settingRecord(state, me, item);
}

const UNPUBLISHED = ['DR', 'SUB', 'DISP'];

/** All authors hand a draft in and take it back; whatever concerns the public is for those who manage it. */
function actionForStatus(item: Case, status: string): Action {
  if (status === 'DEL') return 'D_I';
  // Both ends count: DR to SUB needs E_I, but PUB to DR needs P_I, and so does DR to DISP.
  return UNPUBLISHED.includes(item.status) && ['DR', 'SUB'].includes(status) ? 'E_I' : 'P_I';
}

export const settingRoutes = [
  get(`${ITEM}/settings`, { query: { expand_fields: 'texts?' } }, (call) => change(call, 'V_I')),
  put(
    `${ITEM}/settings`,
    { body: { item_setting: { model_name: 'text?', tag_uuids: 'texts?', audience: 'text?' } } },
    (call) => {
      const { tag_uuids, audience } = call.body.item_setting;
      return change(call, audience ? 'P_I' : 'E_IM', (item) => {
        // Tags and audience are both read before either is assigned, so a refused value leaves the
        // case as it was.
        const tagIds = readTagIds(call.state, tag_uuids ?? item.tag_ids);
        item.audience = oneOf(AUDIENCES, audience ?? item.audience, 'audience');
        item.tag_ids = tagIds;
      });
    },
  ),
  put(`${ITEM}/status`, { body: { item_dict: 'record?', item_status: 'text' } }, (call) => {
    const status = oneOf(STATUSES, call.body.item_status, 'status');
    // The right depends on the status before the change, so it is worked out first.
    const action = actionForStatus(caseOfUuid(call.state, call.params.uuid), status);
    return change(call, action, (item) => setStatus(call.service, item, status));
  }),
  post(
    `${ITEM}/publish`,
    {
      body: {
        item_dict: { audience: 'text', item_class_id: 'number', item_object_id: 'text', tag_uuids: 'texts' },
      },
    },
    (call) =>
      change(call, 'P_I', (item) => {
        const audience = oneOf(AUDIENCES, call.body.item_dict.audience, 'audience');
        item.tag_ids = readTagIds(call.state, call.body.item_dict.tag_uuids);
        item.published_at = now();
        // This 'PUB' is an audience, while the one given to setStatus is a status.
        if (audience === 'PUB') publish(call.service, item);
        else setStatus(call.service, item, 'PUB');
      }),
  ),
  post(`${ITEM}/unpublish`, {}, (call) =>
    change(call, 'UP_I', (item) => {
      item.audience = 'PRIV';
      item.published_at = null;
      setStatus(call.service, item, 'DR');
    }),
  ),
];
