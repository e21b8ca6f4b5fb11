/** What the client emits. Items are created and changed by calls, not over the socket. */
export const REQUEST_TYPES = {
  CREATE_CHAT_ITEM: 'chat/create_chat_item_v2',
  ARCHIVE_CHAT_ITEM: 'chat/archive_chat_item_v2',
  DELETE_CHAT_ITEM: 'chat/delete_chat_item_v2',
  JOIN_CHAT: 'chat/join_chat_v2',
  LEAVE_CHAT: 'chat/leave_chat_v2',
  UPDATE_CHAT_ITEM: 'chat/update_chat_item_v2',
  AGENT_STARTED_TYPING: 'chat/agent_started_typing_v2',
  AGENT_STOPPED_TYPING: 'chat/agent_stopped_typing_v2',
} as const;

/** What the service sends to a chat's room, the author included. */
export const RESPONSE_TYPES = {
  CREATED_CHAT_ITEM: 'chat/created_chat_item',
  ARCHIVED_CHAT_ITEM: 'chat/archived_chat_item_v2',
  DELETED_CHAT_ITEM: 'chat/deleted_chat_item',
  INVITED_CHAT_MEMBERSHIPS: 'chat/invited_chat_memberships',
  JOINED_CHAT: 'chat/joined_chat',
  UPDATED_CHAT_ITEM: 'chat/updated_chat_item',
  AGENT_STARTED_TYPING: 'chat/agent_started_typing_v2',
  AGENT_STOPPED_TYPING: 'chat/agent_stopped_typing_v2',
  CREATED_CHAT_ITEM_REACTION: 'chat/created_chat_item_reaction',
  UPDATED_CHAT_ITEM_REACTION: 'chat/updated_chat_item_reaction',
  DELETED_CHAT_ITEM_REACTION: 'chat/deleted_chat_item_reaction',
  REFRESH_ITEM: 'chat/refresh_item',
} as const;

/**
 * The values are the snake_case field names themselves, while the capital keys are only how code
 * refers to them. Renaming a key is a matter for the compiler, but changing a value changes the
 * name under which a field is sent or looked up, and no type check would notice. Because of "as
 * const" each value keeps its literal type, so it can serve as a computed key in a typed payload.
 */
export const API_FIELDS = {
  CHAT_UUID: 'chat_uuid',
  CHAT_HASH: 'chat_hash',
  TOP_LEVEL_ITEM_ID: 'top_level_item_id',
  CLIENT_GENERATED_ID: 'client_generated_id',
  DATA: 'data',
  USER_AUTH_TOKEN: 'user_auth_token',
} as const;
