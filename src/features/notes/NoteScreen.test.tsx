/*
 * Renders the note screen for a signed-in user with a note that cannot be loaded, and checks that
 * one toast appears and the progress bar is released.
 */
import { render, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { ClassId } from '@/base/enums';
import { createItemIsrl } from '@/models/itemIsrl';
import { CvnToast } from '@/ui/overlay/CvnToast';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { NoteScreen } from './NoteScreen';

const service = await serveApp();

it('says why there is nothing to read', async () => {
  // Replaced before rendering, so that the call is recorded and no real toast is shown.
  const show = vi.spyOn(CvnToast.prototype, 'show').mockImplementation(() => undefined);
  const noteIsrl = createItemIsrl(ClassId.NOTE, 'gone');
  const store = await startSignedIn(service);
  render(
    <Provider store={store}>
      <NoteScreen route={{ params: { noteIsrl } }} />
    </Provider>,
  );
  await waitFor(() => expect(show).toHaveBeenCalledOnce());
  // Zero means that the screen's request to show the bar was matched by one to hide it.
  expect(store.getState().PROGRESS?.main.progressBarCounter).toBe(0);
});
