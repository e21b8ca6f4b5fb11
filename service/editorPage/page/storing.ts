import { login, NAMES, tell } from './app';
import { createUuid, type Finding, toDocument, toValue, type Value } from './value';

const TIME_LIMIT = 15_000;
const RETRY_AFTER = 2000;
/** Browsers carry only so many bytes for a page that has been closed. */
const MAX_KEPT_ALIVE = 20_000;

export const showStatus = (text = '') => {
  const status = document.getElementById('status');
  if (status) status.textContent = text;
};

/** Throws an error whose message can be shown. */
const ask = async (path: string, method: string, data?: object) => {
  const body = data && JSON.stringify(data);
  const { result, errors } = await fetch(`/api/v1/${path}`, {
    method,
    body,
    headers: { 'Auth-Token': login.token, 'Content-Type': 'application/json' },
    keepalive: body !== undefined && body.length < MAX_KEPT_ALIVE,
    redirect: 'error',
    signal: AbortSignal.timeout(TIME_LIMIT),
  })
    .then((response) => response.json())
    .catch(() => ({ errors: [{ title: 'No connection' }] }));
  if (result) return result;
  tell(NAMES.AUTH_REQUEST_UPDATE_TOKEN);
  throw new Error(errors?.[0]?.title ?? 'No answer');
};

/** What the service has, beside the form that this page gives it. */
interface Stored {
  revision: number;
  value: Value;
  drawn: Value;
}

const CHANGED = 'Changed meanwhile';
const CLASHES =
  'Somebody else has changed the same text. When you leave the note, you choose which one stays.';

/** In place of a finding's id. */
const TITLE = 'title';

/** What people can tell of a finding. */
const gistOf = ({ text, media, nodes }: Finding): string =>
  JSON.stringify([text, media.map(({ id }) => id), nodes.map(gistOf)]);
const gistsOf = ({ title, findings }: Value) =>
  new Map([[TITLE, title], ...findings.map((one) => [one.id, gistOf(one)] as const)]);

const EMPTY: Value = { title: '', findings: [] };

/** Loads a note, and stores each change of it: at once, or as soon as the call before has ended. */
export const createStorage = (noteUuid: string) => {
  const path = encodeURIComponent(noteUuid);
  const pageId = createUuid();
  let newest: Value | undefined;
  let stored: Stored = { revision: 0, value: EMPTY, drawn: EMPTY };
  let revision = 0;
  let callsUnderWay = 0;
  let retry: ReturnType<typeof setTimeout> | undefined;

  /** What somebody else has changed, too. The app asks which text stays once the page is left. */
  const clashing = new Set<string>();

  /** The service refuses all that comes together with a clash. Gives whether there was another one. */
  const findClashes = async (sent: Stored) => {
    const { value } = await ask(path, 'GET');
    const [before, ours, theirs] = [stored.value, sent.value, value as Value].map(gistsOf);
    const known = clashing.size;
    for (const [id, gist] of theirs ?? []) {
      const [seen, own] = [before?.get(id), ours?.get(id)];
      if (seen === undefined || own === undefined) continue;
      if (own !== seen && gist !== seen && gist !== own) clashing.add(id);
    }
    return clashing.size > known;
  };

  /** With what clashes as it was before. */
  const withoutClashes = (value: Value, earlier: Value): Value => {
    const former = new Map(earlier.findings.map((one) => [one.id, one]));
    const asBefore = (one: Finding) => (clashing.has(one.id) && former.get(one.id)) || one;
    const { title } = clashing.has(TITLE) ? earlier : value;
    return { title, findings: value.findings.map(asBefore) };
  };

  /** Nobody knows whether it has arrived. */
  let sentLast: Value | undefined;

  const isStored = () => stored.revision === revision;

  /** Others may change the note at the same time, so what was left alone here stays just as the service gave it. */
  const withUnchanged = (drawn: Value): Value => {
    const textOf = (finding: Finding) => JSON.stringify(finding);
    const before = new Map(stored.drawn.findings.map((finding) => [finding.id, textOf(finding)]));
    const given = new Map(stored.value.findings.map((finding) => [finding.id, finding]));
    return {
      title: drawn.title === stored.drawn.title ? stored.value.title : drawn.title,
      findings: drawn.findings.map((finding) =>
        before.get(finding.id) === textOf(finding) ? (given.get(finding.id) ?? finding) : finding,
      ),
    };
  };

  /** The app makes the call in the page's place, should that be closed before the service has answered. */
  const leaveWithApp = (drawn?: Value) =>
    tell(NAMES.EDITOR_UPDATE_CASE_CACHE, {
      caseId: noteUuid,
      unsaved: drawn && JSON.stringify({ before: stored.value, after: withUnchanged(drawn), sent: sentLast }),
    });

  const send = async () => {
    clearTimeout(retry);
    if (!newest || isStored()) return;
    const sent: Stored = {
      revision,
      drawn: withoutClashes(newest, stored.drawn),
      value: withoutClashes(withUnchanged(newest), stored.value),
    };
    callsUnderWay += 1;
    sentLast = sent.value;
    leaveWithApp(newest);
    try {
      const changes = { before: stored.value, after: sent.value };
      await ask(`${path}/value/`, 'PUT', { page_id: pageId, revision, ...changes });
      if (sent.revision > stored.revision) stored = sent;
      if (isStored()) leaveWithApp(clashing.size > 0 ? newest : undefined);
      showStatus(clashing.size > 0 ? CLASHES : '');
      if (callsUnderWay === 1) queueMicrotask(send);
    } catch (error) {
      if ((error as Error).message === CHANGED && (await findClashes(sent).catch(() => false))) {
        retry = setTimeout(send);
        return;
      }
      showStatus(
        `Not saved yet (${(error as Error).message}). Your changes are kept on this device. Trying again…`,
      );
      retry = setTimeout(send, RETRY_AFTER);
    } finally {
      callsUnderWay -= 1;
    }
  };

  return {
    /** Nothing when what is on the page is newer than what came. */
    load: async (): Promise<{ value?: Value; editable: boolean }> => {
      const before = isStored() && clashing.size === 0 ? revision : undefined;
      const { value, editable } = await ask(path, 'GET');
      if (before !== revision) return { editable };
      stored = { revision, value, drawn: toValue(toDocument(value, createUuid)) };
      return { value, editable };
    },
    store: (drawn: Value) => {
      newest = drawn;
      revision += 1;
      if (callsUnderWay === 0) send();
      else leaveWithApp(drawn);
    },
    /** Waits for nothing. */
    storeNow: send,
  };
};
