export type RoomKind = 'chat' | 'insight';

interface RoomEvents {
  kind: RoomKind;
  /** The field that names the object, in the request as in the answer. */
  field: 'chat_uuid' | 'context_isrl';
  /** What a join is answered with; nobody listens for the answer to a leave. */
  joined?: string;
}

/** The events by which a client enters and leaves the room of one object. */
export const joinEvents: Record<string, RoomEvents> = {
  'chat/join_chat_v2': { kind: 'chat', field: 'chat_uuid', joined: 'chat/joined_chat' },
  'insight/v1/join_insight': {
    kind: 'insight',
    field: 'context_isrl',
    joined: 'insight/v1/joined_insight',
  },
};
export const leaveEvents: Record<string, RoomEvents> = {
  'chat/leave_chat_v2': { kind: 'chat', field: 'chat_uuid' },
  'insight/v1/leave_insight': { kind: 'insight', field: 'context_isrl' },
};

export const chatRoom = (uuid: string) => `chat:${uuid}`;
export const insightRoom = (isrl: string) => `insight:${isrl}`;
export const roomName = (kind: RoomKind, id: string) => (kind === 'chat' ? chatRoom(id) : insightRoom(id));
