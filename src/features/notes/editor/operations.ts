/*
 * Turns wishes about a note into messages for the editor's page and into store actions for what
 * happens outside it. createOperations is called with one Editor and shares two pieces of state
 * among its functions: the media paths that the page has reported, and a promise that settles once
 * the note is open. Both are filled from outside, through placeMedia and markOpen, while adding or
 * editing a finding and inserting a file read them. The subject is asked for at the moment of use,
 * so the same operations go on working when another note is edited.
 */
import type { Store } from '@reduxjs/toolkit';
import { ANALYTICS_ACTION_EVENTS, track } from '@/base/analytics';
import {
  CREATE_CASE_NOTE_MEDIA,
  INDENT_OBSERVATION,
  OUTDENT_OBSERVATION,
  REDO_EDIT,
  UNDO_EDIT,
} from '@/base/analyticsEvents';
import { DEFAULT_TRANSITION_ANIMATION_DURATION } from '@/base/constants';
import { createUuid } from '@/base/device/uuid';
import { ItemActionEnum } from '@/base/enums';
import { DEFAULT_IMAGE_PICKER_MEDIA_TYPE } from '@/base/settings';
import { t } from '@/base/strings';
import { itemSelectors } from '@/domain/access/selectors';
import { launchImageGallery } from '@/domain/media/actions';
import { uploadMedia } from '@/domain/media/upload';
import { noteActions } from '@/domain/notes/actions';
import { openMediaViewer } from '@/features/media/openMediaViewer';
import { type ISRL, isrlUtils } from '@/models/isrl';
import { DEFAULT_MEDIA_SELECTION_LIMIT, getMediaTypeFromUrlOrExtension } from '@/models/media';
import { MainNavigationService } from '@/navigation/service';
import type { Failed } from '@/runtime/callbacks';
import { ButtonClass } from '@/runtime/errorDialog/buttonClass';
import { CvnAlertModal } from '@/runtime/errorDialog/CvnAlertModal';
import { sleep } from '@/runtime/sleep';
import type { AppState } from '@/runtime/store/state';
import { showError, showFailure } from '@/ui/overlay/failures';
import { generateNodeId } from '../generateNodeId';
import { type MessageName, WEBVIEW_MESSAGE_NAMES as NAMES, type Payload } from './protocol';
import type { NoteEditorHandle } from './types';

const { ADDED, DELETED, TRIGGERED } = ANALYTICS_ACTION_EVENTS;

/** The page does not say when it has stored a note, nor the service when it has read it. */
const SAVE_PAUSE = 200;

/**
 * The operations keep one such object for good, so its functions must answer for the present
 * moment and not for the time it was made.
 */
export interface Editor {
  store: Store<AppState>;
  isOpen(): boolean;
  send(name: MessageName, payload?: Payload): void;
  /** What is being edited at this moment. */
  subject(): { itemIsrl?: ISRL | null; noteUuid?: string | null; source: string };
}

const log = ({ store, subject }: Editor, object: string, action: string) => {
  const { itemIsrl, noteUuid, source } = subject();
  track(object, action, {
    source,
    note_uuid: noteUuid,
    context_isrl: isrlUtils.toString(itemIsrl),
    item_type: itemSelectors.itemType(store.getState(), { itemIsrl }),
  });
};

const confirmDeletion = (editor: Editor, index: number, imageUrl: string) => {
  // Runs after the user has agreed. The page is told index, address and media type, the last
  // worked out from the address, and takes the picture out itself.
  const remove = () => {
    CvnAlertModal.dismiss();
    editor.send(NAMES.IMAGE_MODAL_DELETE_MEDIA, {
      index,
      imageUrl,
      mediaType: getMediaTypeFromUrlOrExtension(imageUrl),
    });
    log(editor, CREATE_CASE_NOTE_MEDIA, DELETED);
  };
  CvnAlertModal.alert(t('chat_delete_media_title'), t('chat_delete_media_description'), [
    { title: t('cancel'), type: ButtonClass.secondary, onPress: CvnAlertModal.dismiss },
    { title: t('delete'), type: ButtonClass.primary, onPress: remove },
  ]);
};

/**
 * The delete button needs EDIT_NOTE among the allowed actions. If there is no list of actions, the
 * optional call gives undefined and the button stays away.
 */
export const showMedia = (editor: Editor, mediaUrls: string[], selectedIndex: number) =>
  openMediaViewer({
    mediaUrls,
    selectedIndex,
    showImageModalDeleteButton: Boolean(
      itemSelectors
        .allowedActions(editor.store.getState(), editor.subject())
        ?.includes(ItemActionEnum.EDIT_NOTE),
    ),
    onClose: () => editor.send(NAMES.IMAGE_MODAL_CLOSE_MEDIA),
    // The viewer is left first, and the question waits for the length of a transition so that it
    // does not come up while the viewer is still moving out.
    onDeletePress: (index, url) => {
      MainNavigationService.goBack();
      setTimeout(() => confirmDeletion(editor, index, url), DEFAULT_TRANSITION_ANIMATION_DURATION);
    },
  });

/** What can be done with a note through its page, and what the page must tell for that. */
export const createOperations = (editor: Editor) => {
  const { store, send, subject } = editor;
  // From the uuid of an inserted file to the path that the page has reported for it. insertFile
  // looks here once its upload is over.
  const mediaPaths = new Map<unknown, unknown>();
  let markOpen = () => {};
  // The executor runs at once, so markOpen is the real resolver before anything can call it. A
  // promise settles once: later calls of markOpen change nothing, and later waits pass straight
  // through.
  const opened = new Promise<void>((resolve) => {
    markOpen = resolve;
  });

  // One uuid names the file in the upload and in each message about it, which lets the page match
  // the result or the error to the placeholder it drew first.
  const insertFile = async (urlOrigin: string, extension: string | null) => {
    const uuid = createUuid();
    // The stage is spread last and so wins over the default: the first call sends isLoading true,
    // while { isError: true } goes out with isLoading false.
    const tell = (stage: Payload) =>
      send(NAMES.KBT_ADD_MEDIA, { mediaResponse: { isLoading: false, urlOrigin, uuid, ...stage } });
    tell({ isLoading: true, mediaPath: null });
    try {
      const media = await uploadMedia({ urlOrigin, extension, mediaId: uuid });
      // An upload can outlast the editor. Throwing leads to the catch below, so the user still
      // learns that the picture did not get into the note.
      if (!editor.isOpen()) throw new Error(t('note_closed_during_upload'));
      // The path is read only now, as the page may report it during the upload. A mediaPath in the
      // upload's own result would replace it.
      tell({ mediaPath: mediaPaths.get(uuid), ...media });
      log(editor, CREATE_CASE_NOTE_MEDIA, ADDED);
    } catch (error) {
      tell({ isError: true });
      showError(t('case_failed_to_upload_media'), error instanceof Error ? error.message : `${error}`);
    }
  };

  const logged = (name: MessageName, object: string) => () => {
    send(name);
    log(editor, object, TRIGGERED);
  };

  const operations = {
    indent: logged(NAMES.KBT_RIGHT, INDENT_OBSERVATION),
    dedent: logged(NAMES.KBT_LEFT, OUTDENT_OBSERVATION),
    undo: logged(NAMES.KBT_UNDO, UNDO_EDIT),
    redo: logged(NAMES.KBT_REDO, REDO_EDIT),
    focus: () => send(NAMES.KBT_FOCUS),
    save: () => send(NAMES.EDITOR_SAVE_NOTE),
    // Does nothing while there is no note. It goes through the store and not the page, so close
    // can still use it.
    process: () => {
      const { noteUuid } = subject();
      if (noteUuid) store.dispatch(noteActions.processSlateForNote(noteUuid));
    },
    // The order matters: the service can read only what the page has stored. With both pauses this
    // takes at least 200 + 200 = 400 ms.
    saveAndProcess: async () => {
      operations.save();
      await sleep(SAVE_PAUSE);
      operations.process();
      await sleep(SAVE_PAUSE);
    },
    // The id is made after the wait, so it starts with the uuid of the note that is open by then.
    // Saving is started but not awaited: the caller has the id before the note is stored.
    addFinding: async ({ entityText, media }) => {
      await opened;
      const id = generateNodeId(subject());
      send(NAMES.EXTERNAL_ADD_FINDING, { text: entityText, id, media });
      operations.saveAndProcess();
      return id;
    },
    // Sends the change and nothing more; unlike addFinding, it does not start a save.
    editFinding: async ({ entityText, media, nodeId }) => {
      await opened;
      send(NAMES.EXTERNAL_EDIT_FINDING, { text: entityText, id: nodeId, media });
    },
    openImagePicker: () => {
      const options = {
        selectionLimit: DEFAULT_MEDIA_SELECTION_LIMIT,
        mediaType: DEFAULT_IMAGE_PICKER_MEDIA_TYPE,
      } as const;
      store.dispatch(launchImageGallery(options, insertFile));
    },
  } satisfies Partial<NoteEditorHandle>;

  return {
    operations,
    // Meant for the end of the editor's life. Both steps are store actions, so they need no page,
    // and a failed save is still shown to the user.
    close: () => {
      operations.process();
      const { noteUuid } = subject();
      const tell = ({ errors }: Failed) => showFailure(errors);
      if (noteUuid) store.dispatch(noteActions.saveNoteChanges({ noteUuid, failureCallback: tell }));
    },
    markOpen: () => markOpen(),
    placeMedia: ({ uuid, mediaPath }: Payload) => void mediaPaths.set(uuid, mediaPath),
  };
};
