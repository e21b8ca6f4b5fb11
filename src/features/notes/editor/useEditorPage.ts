/*
 * Runs the app's half of the talk with the editor's page: it builds the login, posts settings and
 * the note, and turns the page's messages into state, store actions and callbacks. The editor
 * object and its operations are made once per mount and reach the page through the frame ref. When
 * the page has loaded, onLoad posts the settings and the token, then has leftover changes saved
 * before the note is handed over. The page answers that the case is loaded, which ends the loading
 * state and releases operations that wait for an open note. Until the page has said something, a
 * timer reloads it at growing intervals.
 */
import { useEffect, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { fetchUserAgent } from '@/base/headers';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { noteActions } from '@/domain/notes/actions';
import { noteSelectors } from '@/domain/notes/selectors';
import { authSelectors } from '@/runtime/auth/selectors';
import type { AppState } from '@/runtime/store/state';
import { useChangeEffect } from '@/ui/hooks/refs';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { showFailure } from '@/ui/overlay/failures';
import { openLink } from '@/ui/text/openLink';
import { useThemeOptionIsDark } from '@/ui/theme/useTheme';
import type { EditorFrameHandle, Login } from './frame';
import { createOperations, type Editor, showMedia } from './operations';
import { WEBVIEW_MESSAGE_NAMES as NAMES, receive, type ToolbarFlags } from './protocol';
import type { NoteEditorProps } from './types';

/**
 * In ms. A page that could not be fetched, or never came, says nothing. Nor does one that a slow line still brings:
 * so each try gets twice the time of the one before.
 */
const PATIENCE = 30_000;

/** Anything but a page could run inside the app. */
const openUrl = (url: unknown) => {
  if (typeof url === 'string' && /^https?:\/\//i.test(url)) openLink({ text: url, link: 'web' });
};

/** The app's side of the talk with the editor's page. */
export const useEditorPage = (
  props: NoteEditorProps,
  noteUuid: string | undefined,
  onBlurRequest: () => void,
) => {
  const { itemIsrl, findingId, spotlightFindingOnly = false, analyticsLocation = 'NoteEditor' } = props;
  const store = useStore<AppState>();
  const isDark = useThemeOptionIsDark();
  const frame = useRef<EditorFrameHandle>(null);
  // Undefined until the user agent has been fetched.
  const [login, setLogin] = useState<Login>();
  const [height, setHeight] = useState(0);
  const [isLoading, setIsLoading] = useState(true);
  const [isFocused, setIsFocused] = useState(false);
  const [toolbarFlags, setToolbarFlags] = useState<ToolbarFlags>();

  const subject = useStableCallback(() => ({ itemIsrl, noteUuid, source: analyticsLocation }));
  // State without a setter: made on the first render and kept, which is what lets a host hold on
  // to the operations. It must therefore read through refs and stable callbacks, not from values
  // of that first render.
  const [editor] = useState<Editor>(() => ({
    store,
    subject,
    isOpen: () => frame.current !== null,
    // Without a frame the message is dropped, not queued. What the page must know is therefore
    // sent again in onLoad.
    send: (name, payload) => frame.current?.post({ name, payload }),
  }));
  const [{ operations, markOpen, placeMedia, close }] = useState(() => createOperations(editor));
  const { send } = editor;
  // Returned as the cleanup, close runs when the editor unmounts.
  useEffect(() => close, [close]);

  // A ref, because the timer must see the newest value and a change needs no new render.
  const hasSpoken = useRef(false);
  const [reloads, setReloads] = useState(0);
  useEffect(() => {
    if (!isLoading) return;
    const reload = () => {
      // Offline there is no page.
      if (hasSpoken.current || !frame.current) return;
      frame.current.reload();
      setReloads(reloads + 1);
    };
    // A reload raises the count, which restarts this effect with twice the wait: 30 s, then 60 s,
    // then 120 s, so reloads come 30, 90 and 210 s after the start. It is an interval because a
    // tick without a frame leaves the count alone, and the next tick has to try again.
    const timer = setInterval(reload, PATIENCE * 2 ** reloads);
    return () => clearInterval(timer);
  }, [isLoading, reloads]);

  // Read from the store at the moment of the call, so a token that was renewed since the last
  // render is the one that is sent.
  const readLogin = () => ({
    token: authSelectors.token(store.getState()),
    userId: myUserSelectors.id(store.getState()),
  });
  const logIn = useStableCallback((userAgent: string) => {
    const { token, userId } = readLogin();
    setLogin({ userId, authToken: token, userAgent, isDark });
  });
  useEffect(() => void fetchUserAgent().then(logIn), [logIn]);

  const sendToken = () => send(NAMES.AUTH_UPDATE_TOKEN, readLogin());
  const sendIsDark = () => send(NAMES.UPDATE_IS_DARK, { isDark });
  const sendSpotlightOnly = () => send(NAMES.EDITOR_SET_SPOTLIGHT_FINDING_ONLY, { spotlightFindingOnly });
  const sendSpotlight = () => send(NAMES.EDITOR_SPOTLIGHT_SET_FINDING, { findingId: findingId ?? undefined });
  // Runs when the saving is done, perhaps some renders after it was asked for, so the note and its
  // refused changes are looked up only here.
  const switchCase = useStableCallback(() =>
    send(NAMES.EDITOR_SWITCH_CASE, {
      caseId: noteUuid,
      noteObj: noteSelectors.getNote(store.getState(), { noteUuid }),
      topLevelItemId: itemIsrl?.objectUuid,
      hideTitle: props.hideTitle,
      refused: noteSelectors.refusedChanges(store.getState(), { noteUuid }),
    }),
  );
  // The page loads the note from the service, which must first have what an earlier page has left.
  const sendNote = () =>
    noteUuid &&
    store.dispatch(
      noteActions.saveNoteChanges({
        noteUuid,
        onDone: switchCase,
        failureCallback: ({ errors }) => showFailure(errors),
      }),
    );
  // These pass on later changes. One that comes before there is a frame is lost here; onLoad makes
  // up for it, and EDITOR_CASE_LOADED does so for the finding.
  useChangeEffect(isDark, sendIsDark);
  useChangeEffect(spotlightFindingOnly, sendSpotlightOnly);
  useChangeEffect(findingId, sendSpotlight);
  useChangeEffect(noteUuid, sendNote);

  // The note goes last, so that the page has its token and settings before it is told which case
  // to load.
  const onLoad = () => {
    sendSpotlightOnly();
    sendIsDark();
    sendToken();
    sendNote();
  };

  const onMessage = useStableCallback((data: unknown) => {
    // Any message counts as a sign of life, even one that has no handler below. From then on the
    // timer reloads nothing.
    hasSpoken.current = true;
    receive(data, {
      [NAMES.AUTH_REQUEST_UPDATE_TOKEN]: sendToken,
      // Ends the timer by way of isLoading and lets a waiting addFinding or editFinding go on.
      [NAMES.EDITOR_CASE_LOADED]: () => {
        setIsLoading(false);
        markOpen();
        // A finding that was chosen before there was a page.
        if (findingId) sendSpotlight();
        props.onFinishedLoading?.();
      },
      [NAMES.EDITOR_ON_FOCUS]: () => setIsFocused(true),
      [NAMES.EDITOR_ON_BLUR]: () => setIsFocused(false),
      [NAMES.EDITOR_REQUEST_BLUR]: onBlurRequest,
      [NAMES.KEYBOARD_ON_CHANGE]: ({ keyboardFlags }) => {
        const flags = (keyboardFlags ?? undefined) as ToolbarFlags | undefined;
        setToolbarFlags(flags);
        props.onUpdateToolbarFlags?.({ toolbarFlags: flags });
      },
      [NAMES.SET_SCROLL_HEIGHT]: (size) => {
        if (typeof size.height === 'number') setHeight(size.height);
      },
      // Anything but a list is ignored. An index that is missing or not a number becomes 0, the
      // first picture; "2" becomes 2.
      [NAMES.IMAGE_MODAL_SHOW]: ({ images, currentIndex }) => {
        if (Array.isArray(images)) showMedia(editor, images.map(String), Number(currentIndex) || 0);
      },
      // No question is asked on the app's side: the path goes straight back as the order to
      // delete.
      [NAMES.OPEN_DELETE_FINDING_MODAL]: ({ findingPath }) =>
        send(NAMES.EXTERNAL_DELETE_FINDING, { findingPath }),
      [NAMES.EDITOR_OPEN_URL]: ({ url }) => openUrl(url),
      [NAMES.SET_MEDIA_LOCATION]: placeMedia,
      // The page sends its unsaved changes as JSON text; without a text there are no changes to
      // pass on. A late message about a case that was left does not touch the present note.
      [NAMES.EDITOR_UPDATE_CASE_CACHE]: ({ caseId, unsaved }) => {
        const changes = typeof unsaved === 'string' ? JSON.parse(unsaved) : undefined;
        if (noteUuid && caseId === noteUuid)
          store.dispatch(noteActions.keepNoteChanges({ noteUuid, changes }));
      },
    });
  });

  return {
    login,
    isLoading,
    isFocused,
    toolbarFlags,
    operations,
    send,
    frame,
    frameProps: { height, onLoad, onMessage, onOpenUrl: openUrl },
  };
};
