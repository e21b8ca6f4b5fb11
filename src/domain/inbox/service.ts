import { get, post } from '@/base/http';
import { apiUrlV3 } from '@/base/settings';
import { InboxItemInteraction } from '@/models/inboxItemInteraction';
import type { Incoming } from '@/models/incoming';
import { type AnyIsrl, isrlUtils } from '@/models/isrl';
import { InteractionEnum, type InteractionQuery } from './actions';

const INBOX_URL = `${apiUrlV3}/interact/inbox`;
const INTERACTION_URL = `${INBOX_URL}/interaction`;

export const getInboxUnreadCount = () => get<number>(`${INTERACTION_URL}/unread`);

export const getInboxItemInteraction = async ({
  itemIsrl,
  includeFields,
  expandFields,
}: InteractionQuery) => {
  const reply = await get<Incoming>(INTERACTION_URL, {
    item_isrl: isrlUtils.toString(itemIsrl),
    include_fields: includeFields,
    expand_fields: expandFields,
  });
  // No record is an answer too: the user has no part in the item.
  return (
    reply && {
      errors: reply.errors,
      result: reply.result ? InboxItemInteraction.fromApiData(reply.result) : null,
    }
  );
};

const updateInboxItemStatus = (interaction: InteractionEnum, itemIsrls: readonly AnyIsrl[], body: object) =>
  post(`${INTERACTION_URL}/${interaction}`, { item_isrls: itemIsrls.map(isrlUtils.toString), ...body });

export const putInboxItemIsArchived = (itemIsrls: readonly AnyIsrl[], archive: boolean) =>
  updateInboxItemStatus(InteractionEnum.ARCHIVE, itemIsrls, { archive });

export const putInboxItemIsRead = (itemIsrls: readonly AnyIsrl[], isRead: boolean, all?: boolean) =>
  updateInboxItemStatus(InteractionEnum.READ, itemIsrls, { mark_unread: !isRead, all });

export const deleteInboxItem = (
  itemIsrls: readonly AnyIsrl[],
  isDeleted: boolean,
  propagateToItemSetting?: boolean,
) =>
  updateInboxItemStatus(InteractionEnum.DELETE, itemIsrls, {
    delete: isDeleted,
    propagate_to_item_setting: propagateToItemSetting,
  });

export const getInboxItemTitle = (itemIsrl: AnyIsrl) =>
  get<string>(`${INBOX_URL}/title/`, { item_isrl: isrlUtils.toString(itemIsrl) });
