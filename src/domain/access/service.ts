import { ClassId, MEMBERSHIP_ROLE } from '@/base/enums';
import { deleteRequest, get, post, put, type Reply, readReply } from '@/base/http';
import { toSnakeKeys } from '@/base/keyCase';
import { API_VERSION_PATH, CVN_AUTHORIZATION_ROOT_URL } from '@/base/settings';
import type { Agent } from '@/models/agent';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { ItemSetting } from '@/models/itemSetting';
import { ItemMembership } from '@/models/membership';
import type { Tag } from '@/models/tag';
import { without } from '@/runtime/persistence/without';
import type { JoinItem, MembershipChange } from './actions';

export const EXPAND_FIELDS = { MEMBER: 'member', TAGS: 'tags' } as const;

const OBJECT_FIELDS = [
  'created_at',
  'updated_at',
  'object_id',
  'class_id',
  'item_object_id',
  'item_class_id',
];
const FIELDS_OF_INVITED = ['id', 'membership_source', 'role', 'status', ...OBJECT_FIELDS];
const FIELDS_NEVER_CHANGED = [...OBJECT_FIELDS, 'member_id', 'is_member', 'is_admin'];

const address = (path: string, objectId: string | null | undefined, classId: number = ClassId.ITEM) =>
  `${CVN_AUTHORIZATION_ROOT_URL}${API_VERSION_PATH.V1}/${classId}/${objectId}/${path}`;

const asMemberships = (reply: Reply<object[]>) =>
  readReply(reply, (sent) => ItemMembership.fromApiDataList(sent));
const asSetting = (reply: Reply<object>) => readReply(reply, (sent) => ItemSetting.fromApiData(sent));

export const inviteMembersToItem = async (
  itemIsrl: AnyIsrl,
  invitedMembers: readonly Agent[],
  role: string = MEMBERSHIP_ROLE.SOLVER,
  asyncUnidentifiedMembers?: boolean,
) =>
  asMemberships(
    await post(address('members', isrlUtils.fromAny(itemIsrl)?.objectUuid), {
      invited_members: invitedMembers.map(({ isrl }) => ({ isrl: isrlUtils.toString(isrl) })),
      async_unidentified_members: asyncUnidentifiedMembers,
      include_fields: FIELDS_OF_INVITED,
      expand_fields: [EXPAND_FIELDS.MEMBER],
      membership_role: role,
    }),
  );

export const getItemMemberships = async (
  objectId: string,
  classId?: number,
  expandFields: readonly string[] | null = null,
  limited = true,
) =>
  asMemberships(await get(address('members', objectId, classId), { expand_fields: expandFields, limited }));

export const putItemMemberships = async (
  memberships: readonly MembershipChange[],
  objectId: string,
  classId?: number,
) =>
  asMemberships(
    await put(address('members', objectId, classId), {
      item_memberships: memberships.map((membership) =>
        without(toSnakeKeys<Record<string, unknown>>(membership), FIELDS_NEVER_CHANGED),
      ),
    }),
  );

export const deleteItemMemberships = (memberIsrls: readonly AnyIsrl[], objectId: string, classId?: number) =>
  deleteRequest(address('members', objectId, classId), {
    member_isrls_to_remove: memberIsrls.map((isrl) => isrlUtils.toString(isrl)),
  });

export const joinItem = async (join: JoinItem) =>
  readReply(
    await post<object>(address('join', join.topLevelObjectId, join.topLevelClassId), {
      member_class_id: join.memberClassId ?? ClassId.USER,
      member_object_id: join.memberObjectId,
      membership_role: join.membershipRole || undefined,
      et: join.expiringToken || undefined,
    }),
    (sent) => ItemMembership.fromApiData(sent),
  );

export const getItemSetting = async (objectId: string, classId?: number) =>
  asSetting(await get(address('settings', objectId, classId), { expand_fields: [EXPAND_FIELDS.TAGS] }));

export const updateItemSetting = async (
  itemSetting: Partial<ItemSetting>,
  objectId: string,
  classId?: number,
) =>
  asSetting(
    await put(address('settings', objectId, classId), {
      item_setting: ItemSetting.toJS(itemSetting as ItemSetting),
    }),
  );

export const putItemSettingsTags = (classId: number | undefined, objectId: string, tags: readonly Tag[]) =>
  updateItemSetting({ tagUuids: tags.flatMap(({ id }) => id ?? []) }, objectId, classId);

export const updateItemStatus = async (objectId: string, itemStatus: string, classId?: number) =>
  asSetting(await put(address('status', objectId, classId), { item_dict: {}, item_status: itemStatus }));

export const publishItem = async (
  objectId: string,
  tagUuids: readonly string[],
  audience: string,
  classId: number = ClassId.ITEM,
) =>
  asSetting(
    await post(address('publish', objectId, classId), {
      item_dict: { audience, item_class_id: classId, item_object_id: objectId, tag_uuids: tagUuids },
    }),
  );

export const unpublishItem = async (objectId: string, classId?: number) =>
  asSetting(await post(address('unpublish', objectId, classId), {}));
