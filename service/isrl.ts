/*
 * Translates between the service's own kind and id pairs and the text identifiers that callers
 * send and receive. One table of service and class numbers serves both directions, so each pair in
 * it has to stay unique for reading to find the right kind.
 */
import { isrlUtils } from '@/models/isrl';
import { malformed } from './refusal';

// Service and class of each kind of object, as they stand in its identifier.
const KINDS = {
  user: [0, 0],
  group: [0, 47],
  machine: [0, 212],
  chatItem: [1, 45],
  case: [3, 128],
  note: [2, 48],
  insightElement: [5, 137],
  insight: [5, 138],
  questionInsight: [5, 139],
  rationale: [5, 141],
  question: [5, 142],
  order: [9, 193],
  pack: [9, 204],
  tag: [0, 199],
  goal: [9, 210],
} as const;
type Kind = keyof typeof KINDS;

/**
 * The type of the id matters: the number 5 becomes an objectId, while the string "5" becomes an
 * objectUuid.
 */
export const isrlText = (kind: Kind, id: number | string): string => {
  const [serviceId, classId] = KINDS[kind];
  const object = typeof id === 'number' ? { objectId: id } : { objectUuid: id };
  return isrlUtils.toString(isrlUtils.create({ version: 1, serviceId, classId, ...object }));
};

/**
 * A parser that throws and one that returns null end in the same refusal. A well-formed identifier
 * with an unlisted pair is no error here: its kind is null, which readIsrlOf then refuses.
 */
export function readIsrl(text: string): { kind: Kind | null; id: number | string } {
  let isrl: ReturnType<typeof isrlUtils.fromString>;
  try {
    isrl = isrlUtils.fromString(text);
  } catch {
    isrl = null;
  }
  if (!isrl) throw malformed('Malformed identifier', `"${text.slice(0, 80)}" is no identifier.`);
  const kind = (Object.keys(KINDS) as Kind[]).find(
    (name) => KINDS[name][0] === isrl.serviceId && KINDS[name][1] === isrl.classId,
  );
  return { kind: kind ?? null, id: isrl.objectUuid || isrl.objectStrId || (isrl.objectId ?? 0) };
}

export function readIsrlOf(kind: Kind, text: string): number | string {
  const isrl = readIsrl(text);
  if (isrl.kind !== kind) throw malformed('Malformed identifier', `"${text}" names no ${kind}.`);
  return isrl.id;
}
