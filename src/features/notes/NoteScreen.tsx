/*
 * Loads a note by its id and shows it with its creator, as far as the case it belongs to reveals
 * one. The request and the display meet only in the store: the effect asks for the note, and the
 * selectors pick it up when it is there. A note already stored is therefore readable at once,
 * while it is fetched again.
 */
import { useEffect } from 'react';
import { ScrollView } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import type { ServiceError } from '@/base/apiErrors';
import { settingSelectors } from '@/domain/access/settings';
import { userForId } from '@/domain/agents/selectors';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { noteActions } from '@/domain/notes/actions';
import { noteSelectors } from '@/domain/notes/selectors';
import { hashForTopLevelItem } from '@/domain/shortLinks/selectors';
import type { ISRL } from '@/models/isrl';
import { hideProgressBar, showProgressBar } from '@/runtime/progress/actions';
import type { AppState } from '@/runtime/store/state';
import { BackgroundScreen } from '@/ui/background/BackgroundScreen';
import { columnStyle } from '@/ui/card/column';
import type { DialogRoute } from '@/ui/dialog/useClosing';
import { useStableCallback } from '@/ui/hooks/useStableCallback';
import { showFailure } from '@/ui/overlay/failures';
import { TestId } from '@/ui/testId';
import { SlateRenderer } from './SlateRenderer';

interface Params {
  noteIsrl: ISRL;
  /** The case that the note belongs to. */
  itemIsrl?: ISRL | null;
}

/**
 * Adds this screen's parameters to the shared route types, under the name it is navigated to by.
 */
declare module '@/navigation/params' {
  interface RouteParams {
    NoteScreenModal: Params;
  }
}

/** A note on a screen of its own, to read: the context that was given with a question. */
export const NoteScreen = ({ route }: DialogRoute<Params>) => {
  const dispatch = useDispatch();
  // A route without parameters gives undefined here, and the effect then loads nothing.
  const noteUuid = route?.params?.noteIsrl?.objectUuid;
  const itemIsrl = route?.params?.itemIsrl;
  const document = useSelector((state: AppState) => noteSelectors.simpleJsonForNote(state, { noteUuid }));
  const creatorId = useSelector((state: AppState) => settingSelectors.creatorId(state, { itemIsrl }));
  const isAnonymous = useSelector((state: AppState) =>
    settingSelectors.isCreatorAnonymous(state, { itemIsrl }),
  );
  const creator = useSelector((state: AppState) => userForId(state, { userId: creatorId }));
  const itemHash = useSelector((state: AppState) => hashForTopLevelItem(state, { itemIsrl }));
  const myId = useSelector(myUserSelectors.id);

  // A failed reload stays quiet when a stored note can be read. The callback is a dependency of
  // the effect, so it has to keep its identity, or the note would be fetched again on later
  // renders.
  const tellFailure = useStableCallback((errors: ServiceError[]) => {
    if (!document) showFailure(errors);
  });
  useEffect(() => {
    if (!noteUuid) return;
    let isLoading = true;
    // Runs after the request and again as the effect's cleanup, whichever comes first. The flag
    // lets only the first run hide the bar, so one show is matched by one hide and the shared
    // counter stays even.
    const end = () => {
      if (isLoading) dispatch(hideProgressBar());
      isLoading = false;
    };
    // Silent once the screen has gone or moved to another note. It relies on being called before
    // `alwaysCallback`, since `end` clears the flag it tests.
    const failureCallback = ({ errors }: { errors: ServiceError[] }) => isLoading && tellFailure(errors);
    dispatch(showProgressBar());
    dispatch(noteActions.getNote({ noteUuid, failureCallback, alwaysCallback: end }));
    return end;
  }, [dispatch, noteUuid, tellFailure]);

  return (
    <BackgroundScreen>
      <ScrollView testID={TestId.SCROLL} contentContainerStyle={columnStyle}>
        <SlateRenderer
          slateValue={document}
          hideTitle
          contextIsrl={itemIsrl}
          itemHash={itemHash}
          creator={creator}
          isCreatorMe={myId === creatorId}
          showCreatorAsAnonymous={Boolean(isAnonymous)}
          showGiftButton
        />
      </ScrollView>
    </BackgroundScreen>
  );
};
