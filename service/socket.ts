import type { Server as HttpServer } from 'node:http';
import { Server, type Socket } from 'socket.io';
import { fillOrigins } from './origin';
import { asRefusal, NO_RIGHT, Refusal, type WireError } from './refusal';
import { joinEvents, leaveEvents, type RoomKind, roomName } from './rooms';
import { isRecord, type Json, type JsonRecord } from './shape';

interface SocketDeps {
  userIdForToken(token: string | string[] | undefined): number | null;
  canJoin(userId: number, kind: RoomKind, id: string): boolean;
  /** What an area answers to an event of its own; nothing for one that needs no answer. */
  answer?(userId: number, event: string, data: JsonRecord): unknown;
  log(entry: { kind: 'socket'; event: string; data?: unknown; user_id: number | null }): void;
}

export interface SocketControl {
  emitToUser(userId: number, event: string, data: object): void;
  /**
   * `room` is a name made by `chatRoom` or `insightRoom`. A function as `data` makes each listener's own
   * version, or gives nothing for one who must not hear of it.
   */
  emitToRoom(room: string, event: string, data: object | ((userId: number) => object | undefined)): void;
  /** Cuts the connections of one user, or all of them. */
  drop(userId?: number): void;
  /** Lets the open connections stand, but neither hears nor says anything on them, as on a dead line. */
  silence(userId?: number): void;
  speak(userId?: number): void;
  close(): Promise<void>;
}

type Acknowledge = (result: unknown, errors: WireError[]) => void;

const MAY_NOT_JOIN = new Refusal('Not authorized', 'You do not have access to this.', NO_RIGHT).toWire();

const textOf = (data: unknown, field: string) => {
  const value = (data as Record<string, unknown> | null | undefined)?.[field];
  return typeof value === 'string' ? value : '';
};

/** The realtime half of the service: one connection per client, and the rooms of what it has open. */
export function attachSocket(server: HttpServer, deps: SocketDeps): SocketControl {
  const io = new Server(server, {
    // The client sends credentials, for which a browser wants its own origin named.
    cors: { origin: true, credentials: true },
    serveClient: false,
  });
  const silent = new WeakSet<Socket>();

  const socketsOf = (userId?: number) =>
    [...io.sockets.sockets.values()].filter(({ data }) => userId === undefined || data.userId === userId);

  /** A connection whose login has ended is cut as soon as anything would pass over it. */
  const isOpen = (socket: Socket) => {
    if (deps.userIdForToken(socket.handshake.query['Auth-Token']) !== null) return !silent.has(socket);
    socket.disconnect(true);
    return false;
  };

  const send = (socket: Socket, event: string, data: object) => {
    if (!isOpen(socket)) return;
    const message = { result: null, errors: [], client_generated_id: null, destination_id: null, ...data };
    socket.emit(event, JSON.parse(fillOrigins(JSON.stringify(message), socket.handshake.headers.host)));
  };

  io.use((socket, next) => {
    const userId = deps.userIdForToken(socket.handshake.query['Auth-Token']);
    socket.data.userId = userId;
    next(userId === null ? new Error('Unknown token') : undefined);
  });

  const join = (socket: Socket, event: string, data: unknown, acknowledge?: Acknowledge) => {
    const room = joinEvents[event];
    if (!room?.joined) return;
    const id = textOf(data, room.field);
    const name = { [room.field]: id };
    const errors = id && deps.canJoin(socket.data.userId, room.kind, id) ? [] : [MAY_NOT_JOIN];
    if (errors.length === 0) socket.join(roomName(room.kind, id));
    acknowledge?.(errors.length === 0 ? name : null, errors);
    // The answer names its room also when it refuses: several joins may be waiting for theirs.
    send(socket, room.joined, { ...name, result: name, errors });
  };

  const leave = (socket: Socket, event: string, data: unknown, acknowledge?: Acknowledge) => {
    const room = leaveEvents[event];
    if (!room) return;
    const id = textOf(data, room.field);
    socket.leave(roomName(room.kind, id));
    acknowledge?.({ [room.field]: id }, []);
  };

  const agentRoom =
    (answer: string) => (socket: Socket, _: string, _data: unknown, acknowledge?: Acknowledge) => {
      acknowledge?.({}, []);
      send(socket, answer, { result: {} });
    };

  const askArea: typeof join = (socket, event, data, acknowledge) => {
    const reply = (result: unknown, errors: WireError[]) => {
      acknowledge?.(result ?? null, errors);
      if (result === undefined) return;
      send(socket, event, {
        result,
        errors,
        client_generated_id: textOf(data, 'client_generated_id') || null,
      });
    };
    try {
      reply(deps.answer?.(socket.data.userId, event, isRecord(data as Json) ? (data as JsonRecord) : {}), []);
    } catch (error) {
      reply(null, [asRefusal(error).toWire()]);
    }
  };

  const answers: Record<string, typeof join> = {
    'status/ping': (socket) => send(socket, 'status/pong', {}),
    'agent/join_room': agentRoom('agent/joined_room'),
    'agent/leave_room': agentRoom('agent/left_room'),
    ...Object.fromEntries(Object.keys(joinEvents).map((event) => [event, join])),
    ...Object.fromEntries(Object.keys(leaveEvents).map((event) => [event, leave])),
  };

  io.on('connection', (socket) => {
    const userId: number = socket.data.userId;
    deps.log({ kind: 'socket', event: 'connect', user_id: userId });
    socket.on('disconnect', (reason) =>
      deps.log({ kind: 'socket', event: 'disconnect', data: { reason }, user_id: userId }),
    );
    socket.onAny((event: string, ...args: unknown[]) => {
      const last = args.at(-1);
      const acknowledge = typeof last === 'function' ? (last as Acknowledge) : undefined;
      const data = args[0] === last && acknowledge ? undefined : args[0];
      deps.log({ kind: 'socket', event, data, user_id: userId });
      const answer = (Object.hasOwn(answers, event) && answers[event]) || askArea;
      if (isOpen(socket)) answer(socket, event, data, acknowledge);
    });
  });

  return {
    emitToUser(userId, event, data) {
      for (const socket of socketsOf(userId)) send(socket, event, data);
    },
    emitToRoom(room, event, data) {
      const listeners = [...(io.sockets.adapter.rooms.get(room) ?? [])];
      for (const socket of listeners.flatMap((id) => io.sockets.sockets.get(id) ?? [])) {
        const own = typeof data === 'function' ? data(socket.data.userId) : data;
        if (own) send(socket, event, own);
      }
    },
    drop(userId) {
      for (const socket of socketsOf(userId)) socket.disconnect(true);
    },
    silence(userId) {
      for (const socket of socketsOf(userId)) silent.add(socket);
    },
    speak(userId) {
      for (const socket of socketsOf(userId)) silent.delete(socket);
    },
    async close() {
      await io.close();
    },
  };
}
