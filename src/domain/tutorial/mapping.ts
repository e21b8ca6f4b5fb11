import { toSnake } from '@/base/keyCase';
import { TutorialKey } from './actions';
import type { TutorialState } from './slice';

/** The user's field "tutorials_completed": each flag in a list of its own, as 1 or 0. */
type ServerTutorials = Record<string, unknown>;

const isTrue = (entry: unknown) => Boolean([entry].flat()[0]);

/** All flags, whatever the service knows of them. */
export const mapServerTutorialsToClient = (
  serverRecord?: ServerTutorials | null,
): Record<TutorialKey, boolean> => {
  const flags = Object.values(TutorialKey).map((key) => [
    key,
    isTrue(serverRecord?.[key] ?? serverRecord?.[toSnake(key)]),
  ]);
  return Object.fromEntries(flags);
};

export const mapClientTutorialsToServer = (flags: TutorialState): Record<string, [0 | 1]> =>
  Object.fromEntries(Object.entries(flags).map(([key, isSeen]) => [toSnake(key), [isSeen ? 1 : 0]]));
