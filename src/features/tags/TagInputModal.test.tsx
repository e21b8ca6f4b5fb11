/*
 * Checks the tag dialog against a running app service, from typing a tag to what Done hands back.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { Tag } from '@/models/tag';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { TagInputModal } from './TagInputModal';

const service = await serveApp();

it('hands back a new tag only once the service has stored it', async () => {
  const onDone = vi.fn();
  render(
    <Provider store={await startSignedIn(service)}>
      <TagInputModal route={{ params: { defaultTags: [Tag.fromJS({ id: '1', name: 'Heart' })], onDone } }} />
    </Provider>,
  );
  // Can be pressed again and again, and returns the names from the latest call. They are compared
  // in lower case, so the casing of a stored name does not matter.
  const done = () => {
    fireEvent.click(screen.getByRole('button', { name: 'Done' }));
    return onDone.mock.lastCall?.[0].tags.map(({ name }: Tag) => name?.toLowerCase());
  };
  fireEvent.change(screen.getByRole('combobox'), { target: { value: 'Travel' } });
  fireEvent.keyDown(screen.getByRole('combobox'), { key: 'Enter' });
  // Travel is not stored yet, so the first press hands back the old list; waitFor then repeats the
  // press until the tag is in it.
  expect(done()).toEqual(['heart']);
  await waitFor(() => expect(done()).toEqual(['heart', 'travel']));
});
