/*
 * Connects the app's messages to the editor of the open note. One editor exists at a time, and a
 * switch of notes closes it before the next is opened. Until its note has loaded, commands from
 * the app have no effect. Files and uploads are kept outside the document, so their progress has
 * to be drawn and stored separately from edits.
 */
import { redo, undo } from 'prosemirror-history';
import type { Command } from 'prosemirror-state';
import type { Payload } from '../../../src/features/notes/editor/protocol';
import { listen, login, NAMES, tell } from './app';
import { addFinding, addTile, deleteFinding, editFinding, goToFinding, removeTile } from './changes';
import { indent, outdent } from './commands';
import { type Changes, type Editor, openEditor } from './editor';
import { spotlight } from './spotlight';
import { drawTile, uploads } from './tiles';
import { files, findAll, tilesOf, toStoredMedia } from './value';

let editor: Editor | undefined;
/** The tiles whose files the app's viewer shows. */
let viewedKeys: string[] = [];

const findingWithTile = (key: string) => {
  const document = editor?.view()?.state.doc;
  return (
    document && findAll(document, (node) => tilesOf(node).some(({ attrs }) => attrs.key === key))[0]?.node
  );
};

const openTile = (key: string) => {
  const finding = findingWithTile(key);
  if (!finding || !files.has(key)) return;
  viewedKeys = tilesOf(finding)
    .map(({ attrs }) => attrs.key)
    .filter((other) => files.has(other));
  // Tiles without a known file are left out, and the index counts only those that remain: with p,
  // q and r, where q is still uploading, r has index 1. The keys are kept because the viewer later
  // names a file to delete by that index.
  const images = viewedKeys.map((other) => files.get(other)?.original);
  tell(NAMES.IMAGE_MODAL_SHOW, { images, currentIndex: viewedKeys.indexOf(key) });
};

/**
 * An upload reports here when it starts, fails or ends, each time with the same uuid, which is the
 * key of its tile.
 */
const followUpload = ({ mediaResponse }: Payload) => {
  const stage = (mediaResponse ?? {}) as Payload;
  const key = String(stage.uuid);
  if (stage.isLoading) {
    uploads.set(key, String(stage.urlOrigin));
    editor?.run(addTile(key));
    // The finding is looked up by its tile, so this has to follow addTile.
    return tell(NAMES.SET_MEDIA_LOCATION, { uuid: key, mediaPath: { id: findingWithTile(key)?.attrs.id } });
  }
  uploads.delete(key);
  if (stage.isError) return editor?.run(removeTile(key, false));
  files.set(key, toStoredMedia(stage));
  // The end of an upload changes no document, so no transaction redraws the tile or stores the
  // note; both are done by hand here.
  for (const figure of document.querySelectorAll('figure')) if (figure.dataset.key === key) drawTile(figure);
  editor?.store();
};

/** The toolbar is the app's, and pressing it may have taken the focus from the page. */
const fromToolbar = (command: Command) => () => {
  // A paused note is caught by editable, since run itself checks only what the service allows. The
  // focus returns only if the command did something.
  if (editor?.view()?.editable && editor.run(command)) editor.view()?.focus();
};

const { classList } = document.documentElement;

listen({
  [NAMES.AUTH_UPDATE_TOKEN]: ({ token }) => {
    login.token = String(token);
  },
  [NAMES.UPDATE_IS_DARK]: ({ isDark }) => classList.toggle('dark', Boolean(isDark)),
  [NAMES.EDITOR_SWITCH_CASE]: ({ caseId, hideTitle, refused }) => {
    // Both editors would mount in the same element, so the old one has to go first.
    editor?.close();
    const hasTitle = !classList.toggle('untitled', Boolean(hideTitle));
    editor = openEditor(String(caseId), hasTitle, openTile, refused as Changes | undefined);
  },
  [NAMES.EDITOR_SET_SPOTLIGHT_FINDING_ONLY]: ({ spotlightFindingOnly }) => {
    // toggle returns whether the class is now set, so the page's style and the spotlight cannot
    // differ.
    spotlight.isAlone = classList.toggle('alone', Boolean(spotlightFindingOnly));
    editor?.redraw();
  },
  [NAMES.EDITOR_SPOTLIGHT_SET_FINDING]: ({ findingId }) => {
    spotlight.id = findingId;
    editor?.redraw();
    editor?.run(goToFinding(findingId));
  },
  [NAMES.KBT_RIGHT]: fromToolbar(indent),
  [NAMES.KBT_LEFT]: fromToolbar(outdent),
  [NAMES.KBT_UNDO]: fromToolbar(undo),
  [NAMES.KBT_REDO]: fromToolbar(redo),
  [NAMES.KBT_FOCUS]: () => editor?.view()?.focus(),
  [NAMES.KBT_BLUR]: () => editor?.view()?.dom.blur(),
  [NAMES.KBT_ADD_MEDIA]: followUpload,
  [NAMES.EDITOR_SAVE_NOTE]: () => editor?.storeNow(),
  [NAMES.EDITOR_RELOAD_CASE]: () => editor?.load(),
  // Loading is also what ends a pause, and it fetches what others have changed since.
  [NAMES.ITEM_SET_READONLY]: ({ readOnly }) => (readOnly ? editor?.pause() : editor?.load()),
  [NAMES.EXTERNAL_ADD_FINDING]: (payload) => editor?.run(addFinding(payload)),
  [NAMES.EXTERNAL_EDIT_FINDING]: (payload) => editor?.run(editFinding(payload)),
  [NAMES.EXTERNAL_DELETE_FINDING]: ({ findingPath }) =>
    editor?.run(deleteFinding((findingPath as Payload)?.id)),
  [NAMES.IMAGE_MODAL_DELETE_MEDIA]: ({ index }) => editor?.run(removeTile(viewedKeys[Number(index)], true)),
});

new ResizeObserver(() => {
  tell(NAMES.SET_SCROLL_HEIGHT, { height: Math.ceil(document.body.getBoundingClientRect().height) });
}).observe(document.body);

// This sends at once, even while an earlier call is still under way.
window.addEventListener('pagehide', () => editor?.storeNow());
