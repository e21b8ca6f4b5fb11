/*
 * Opens each story of the gallery index by searching for it, and gathers failures under the
 * story's name so that one run can report several.
 */
import { screen } from '@testing-library/react-native';
import { galleryStoryIndex } from '@/gallery/galleryStoryIndex';
import { NAVIGATOR_ROUTE_NAMES } from '@/navigation/routes';
import { MainNavigationService } from '@/navigation/service';
import { press, seen, signIn, type } from './phone';

test('every story of the gallery draws on a phone', async () => {
  const complaints = await signIn();
  await MainNavigationService.navigate(NAVIGATOR_ROUTE_NAMES.COMPONENT_GALLERY_SCREEN);
  const failed: string[] = [];
  for (const { kind, stories } of galleryStoryIndex) {
    for (const name of Object.keys(stories)) {
      await type('Search', `${kind} ${name}`);
      await press(name);
      await seen(`${kind}: ${name}`);
      await new Promise((resolve) => setTimeout(resolve, 50));
      if (screen.queryByText('This story failed')) failed.push(`${kind}: ${name}`);
      // `splice(0)` empties the shared list, so a complaint is charged to the story at hand and
      // not again to the next.
      failed.push(...complaints.splice(0).map((complaint) => `${kind}: ${name}: ${complaint}`.slice(0, 500)));
      await press('All stories');
    }
  }
  expect(failed).toEqual([]);
});
