/*
 * Runs the editor of one note: it loads the value, shows it in a ProseMirror view and hands each
 * changed document to the storage. The view exists only after the first successful load, so
 * whatever uses it has to cope with its absence. Typing goes through dispatchTransaction, which
 * stores and then refreshes the tools, while show replaces the whole state and stores nothing.
 * Whether the note can be edited depends on both the service's answer and the app's pause.
 */
import { history, redo, undo } from 'prosemirror-history';
import { keymap } from 'prosemirror-keymap';
import type { Slice } from 'prosemirror-model';
import { type Command, EditorState, Selection } from 'prosemirror-state';
import { EditorView } from 'prosemirror-view';
import { rebase } from '../../../src/runtime/steps/rebase';
import { NAMES, tell } from './app';
import { findingAt, indent, insertFindings, insertLines, KEYS, outdent, sameCaret } from './commands';
import { decorate } from './decorations';
import { placeDeleteButton } from './deleteButton';
import { keepIds, newFindingId } from './ids';
import { list } from './schema';
import { addDetail, spotlight, stayBelowTitle, stayInSpotlight } from './spotlight';
import { createStorage, showStatus } from './storing';
import { tileView } from './tiles';
import { toDocument, toValue, type Value } from './value';

const RELOAD_AFTER = 3000;

/** Whatever was copied elsewhere comes as its plain lines, each a finding. */
const paste = (view: EditorView, { clipboardData }: ClipboardEvent, { content, openStart }: Slice) => {
  if (clipboardData?.getData('text/html').includes('data-pm-slice')) {
    // A list in a slice that is closed at its start means that whole findings were copied, so they
    // go in with their levels. For other slices of the editor's own, false leaves the pasting to
    // ProseMirror.
    const whole = openStart === 0 && content.content.find(({ type }) => type === list);
    return whole ? insertFindings(whole.content)(view.state, view.dispatch) : false;
  }
  const lines = (clipboardData?.getData('text/plain') ?? '').split(/\r\n?|\n/).filter((text) => text.trim());
  // With no line left the answer is true, which ends the paste without a change. Lines are tested
  // for blanks but not trimmed: "a", "" and " b" give "a" and " b".
  return lines.length === 0 || insertLines(lines)(view.state, view.dispatch);
};

const openLink = (view: EditorView, position: number, { ctrlKey, metaKey }: MouseEvent) => {
  const { parent, parentOffset } = view.state.doc.resolve(position);
  const links = [...parent.textContent.matchAll(/https?:\/\/\S+/gi)];
  // Both ends count as part of the link: one of 11 characters that starts at 4 is hit from 4 to
  // 15.
  const link = links.find(({ 0: url, index }) => index <= parentOffset && parentOffset <= index + url.length);
  // In a note that can be edited a plain click has to place the cursor, so a link opens only with
  // Ctrl or Cmd held.
  if (!link || (view.editable && !ctrlKey && !metaKey)) return false;
  tell(NAMES.EDITOR_OPEN_URL, { url: link[0] });
  return true;
};

const leave: Command = () => {
  tell(NAMES.EDITOR_REQUEST_BLUR);
  return true;
};

export type Editor = ReturnType<typeof openEditor>;

export interface Changes {
  before: Value;
  after: Value;
}

/** Shows a note once it is loaded, with what the service has refused to an earlier page, and stores it from then on. */
export const openEditor = (
  noteUuid: string,
  hasTitle: boolean,
  onOpenTile: (key: string) => void,
  refused?: Changes,
) => {
  const storage = createStorage(noteUuid);
  // The order matters for Enter: addDetail is asked first, and the binding in KEYS gets its turn
  // only when that returns false.
  const plugins = [
    history(),
    keepIds(noteUuid),
    stayInSpotlight,
    ...(hasTitle ? [] : [stayBelowTitle]),
    keymap({ Enter: addDetail, Escape: leave }),
    keymap(KEYS),
  ];
  let view: EditorView | undefined;
  let mayEdit = false;
  let isPaused = false;
  let lastFlags = '';
  let retry: ReturnType<typeof setTimeout> | undefined;

  const offerTools = (shown: EditorView) => {
    const { state, editable } = shown;
    placeDeleteButton(shown, editable && !spotlight.isAlone);
    // Without a dispatch function these commands change nothing and only answer whether they could
    // run.
    const keyboardFlags = {
      isReadOnly: !editable,
      isMediaDisabled: !findingAt(state.selection.$from),
      hasLeftIndent: outdent(state),
      hasRightIndent: indent(state),
      hasUndos: undo(state),
      hasRedos: redo(state),
    };
    if (JSON.stringify(keyboardFlags) !== lastFlags) tell(NAMES.KEYBOARD_ON_CHANGE, { keyboardFlags });
    lastFlags = JSON.stringify(keyboardFlags);
  };

  const redraw = () => {
    // Empty props still make the view work out its decorations and editable again, which depend on
    // variables outside the editor's state.
    view?.setProps({});
    if (view) offerTools(view);
  };
  const store = () => view && storage.store(toValue(view.state.doc));

  const createView = (state: EditorState) =>
    new EditorView(document.getElementById('note'), {
      state,
      attributes: { role: 'textbox', 'aria-multiline': 'true', 'aria-label': 'Note' },
      editable: () => mayEdit && !isPaused,
      nodeViews: { tile: tileView(onOpenTile) },
      decorations: decorate,
      handlePaste: paste,
      handleClick: openLink,
      handleDOMEvents: { focus: () => tell(NAMES.EDITOR_ON_FOCUS), blur: () => tell(NAMES.EDITOR_ON_BLUR) },
      dispatchTransaction(this: EditorView, tr) {
        const before = this.state.doc;
        this.updateState(this.state.apply(tr));
        // Documents are immutable, so a transaction that only moves the cursor keeps the same
        // object and stores nothing.
        if (this.state.doc !== before) store();
        offerTools(this);
      },
    });

  /** The cursor and the history stay when the note is as the page has it. */
  const show = (value: Value) => {
    if (view && JSON.stringify(toValue(view.state.doc)) === JSON.stringify(value)) return;
    const doc = toDocument(value, () => newFindingId(noteUuid));
    const selection = view ? sameCaret(view.state, doc) : Selection.atEnd(doc);
    // A new state begins with an empty history, so undo cannot go back behind a value that came
    // from outside.
    const state = EditorState.create({ plugins, doc, selection });
    if (view) view.updateState(state);
    else view = createView(state);
  };

  let isClosed = false;
  const load = async () => {
    clearTimeout(retry);
    isPaused = false;
    redraw();
    try {
      const { value, editable } = await storage.load();
      // The note may have been closed during the wait, and a view made now would stay in the page
      // with nobody to destroy it.
      if (isClosed) return;
      // This has to be read before show, which creates the view.
      const isFirst = !view;
      mayEdit = editable;
      if (value) {
        show(value);
        showStatus();
      }
      if (isFirst && value && refused) {
        // The service's value is shown first, then the refused changes are applied on top of it.
        // As show bypasses dispatchTransaction, the result has to be stored explicitly.
        show(rebase(refused.before, refused.after, value, { identify: ({ id }: { id: string }) => id }));
        store();
      }
      redraw();
      if (isFirst) tell(NAMES.EDITOR_CASE_LOADED);
    } catch (error) {
      // Only a note that was never shown is tried again; otherwise the page keeps what it has.
      if (view || isClosed) return;
      showStatus(`The note could not be loaded (${(error as Error).message}). Trying again…`);
      retry = setTimeout(load, RELOAD_AFTER);
    }
  };
  load();

  return {
    load,
    redraw,
    store,
    storeNow: storage.storeNow,
    view: () => view,
    /** Also while the app is in the background, where uploads go on. */
    run: (command: Command) => view && mayEdit && command(view.state, view.dispatch),
    pause: () => {
      isPaused = true;
      storage.storeNow();
      redraw();
    },
    // Calls and retries of the storage are not cancelled and go on after the view is gone.
    close: () => {
      isClosed = true;
      clearTimeout(retry);
      view?.destroy();
    },
  };
};
