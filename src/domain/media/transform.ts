/*
 * Decides which picked media are written to storage and in what form they return. `entriesOf`
 * selects the owners, `toKept` strips what ends with the app, and `sliceOf` builds the state
 * again.
 */
import { type MediaItem, UploadStatus } from '@/models/media';
import { createKeyToImmerObjStateTransform, type Transform } from '@/runtime/persistence/transforms';
import { AppStateFieldsIndex } from '@/runtime/store/sliceKeys';
import { isOfEdit } from './actions';
import { INITIAL_MEDIA_STATE, type MediaByOwner, type Substate } from './slice';

/** Local addresses end with the app, and so does an upload: what it hasn't brought stands there as failed. */
export const toKept = (file: MediaItem): MediaItem => ({
  ...file,
  localUrl: '',
  urlOrigin: '',
  uploadStatus: file.original ? file.uploadStatus : UploadStatus.ERROR,
});

/**
 * The fixed `case` and `chat` parts, media in edit and empty maps are left out: `ward` with one
 * picture is kept, `ward edited` is not.
 */
const isOfDraft = (key: string, { selectedMediaMap }: Substate) =>
  !(key in INITIAL_MEDIA_STATE) && !isOfEdit(key) && Object.keys(selectedMediaMap).length > 0;

/** Only the files of half-written items. */
export const MediaTransform: Transform<MediaByOwner, Substate> = {
  ...createKeyToImmerObjStateTransform<Substate>({
    appStateFieldIndex: AppStateFieldsIndex.IMAGES,
    toJsFn: ({ selectedMediaMap }) => ({
      selectedMediaMap: Object.fromEntries(
        Object.entries(selectedMediaMap).map(([key, file]) => [key, toKept(file)]),
      ),
    }),
    // `toKept` has done the work on the way out, so nothing is converted here.
    fromJsFn: (stored) => stored,
  }),
  entriesOf: (media) =>
    Object.fromEntries(
      Object.entries(media).flatMap(([key, picked]) =>
        picked && isOfDraft(key, picked) ? [[key, picked]] : [],
      ),
    ),
  // The fixed parts were not stored but must exist, hence they start empty.
  sliceOf: (entries) => ({ ...INITIAL_MEDIA_STATE, ...entries }),
};
