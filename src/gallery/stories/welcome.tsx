/*
 * Shows the welcome page, with a link to 'Icon' as its `showApp` callback.
 */
import { Welcome } from '../demos/Welcome';
import type { StoryGroup } from '../kit/story';
import { linkTo } from '../kit/storyLink';

export const welcome: StoryGroup = {
  kind: 'Welcome',
  stories: { 'Welcome to the gallery': () => <Welcome showApp={linkTo('Icon')} /> },
};
