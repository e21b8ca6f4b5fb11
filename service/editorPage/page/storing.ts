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

const idsOf = (findings: Finding[]): string[] => findings.flatMap(({ id, nodes }) => [id, ...idsOf(nodes)]);

/** Loads a note, and stores each change of it: at once, or as soon as the call before has ended. */
export const createStorage = (noteUuid: string) => {
  const path = encodeURIComponent(noteUuid);
  const pageId = createUuid();
  const knownIds = new Set<string>();
  let newest: Value | undefined;
  /** Of the last value that the service is known to have. */
  let stored: Value & { revision: number } = { revision: 0, title: '', findings: [] };
  let isTitleTouched = false;
  let revision = 0;
  let callsUnderWay = 0;
  let retry: ReturnType<typeof setTimeout> | undefined;

  const isStored = () => stored.revision === revision;

  const changedIn = (findings: Finding[]) => {
    const before = new Map(stored.findings.map((finding) => [finding.id, JSON.stringify(finding)]));
    return findings.filter((finding) => JSON.stringify(finding) !== before.get(finding.id));
  };

  // Others may change the note at the same time, so only what was changed here counts.
  const changesOf = ({ title, findings }: Value) => ({
    findings,
    changed_ids: changedIn(findings).map(({ id }) => id),
    title: isTitleTouched ? title : undefined,
    page_id: pageId,
    revision,
    known_ids: [...knownIds],
  });

  /** The app makes the call in the page's place, should that be closed before the service has answered. */
  const leaveWithApp = (value?: Value) =>
    tell(NAMES.EDITOR_UPDATE_CASE_CACHE, {
      caseId: noteUuid,
      unsaved: value && JSON.stringify(changesOf(value)),
    });

  const send = async () => {
    clearTimeout(retry);
    if (!newest || isStored()) return;
    const sent = { ...newest, revision };
    callsUnderWay += 1;
    try {
      await ask(`${path}/value/`, 'PUT', changesOf(newest));
      if (sent.revision > stored.revision) stored = sent;
      if (isStored()) {
        isTitleTouched = false;
        leaveWithApp();
      }
      showStatus();
      if (callsUnderWay === 1) queueMicrotask(send);
    } catch (error) {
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
      const before = isStored() ? revision : undefined;
      const { value, editable } = await ask(path, 'GET');
      if (before !== revision) return { editable };
      for (const id of idsOf(value.findings)) knownIds.add(id);
      // In the form in which the page gives it back.
      stored = { ...toValue(toDocument(value, createUuid)), revision };
      return { value, editable };
    },
    store: (value: Value) => {
      for (const id of idsOf(value.findings)) knownIds.add(id);
      isTitleTouched ||= value.title !== stored.title;
      newest = value;
      revision += 1;
      leaveWithApp(value);
      if (callsUnderWay === 0) send();
    },
    /** Waits for nothing. */
    storeNow: send,
  };
};
