/*
 * Lists the pages of the welcome screen as data: a text key and a picture each, and a film for the
 * first one alone.
 */
import type { ImageSourcePropType } from 'react-native';
import { rootUrl } from '@/base/settings';
import type { StringKey } from '@/base/strings';
import {
  SOURCE_IMAGE_WELCOME_1,
  SOURCE_IMAGE_WELCOME_2,
  SOURCE_IMAGE_WELCOME_3,
  SOURCE_IMAGE_WELCOME_4,
  SOURCE_IMAGE_WELCOME_5,
} from '@/ui/background/sources';

export interface WelcomePage {
  /**
   * A key, not the text itself, so whoever shows the page has to translate it.
   */
  text: StringKey;
  picture: ImageSourcePropType;
  /** Plays when the picture is pressed. */
  video?: string;
}

/**
 * The film's address is built from rootUrl when the module loads, so it follows the configured
 * server.
 */
export const welcomePages: WelcomePage[] = [
  {
    text: 'intro_best_answers',
    picture: SOURCE_IMAGE_WELCOME_1,
    video: `${rootUrl}/videos/introduction.mp4`,
  },
  { text: 'intro_immediate_responses', picture: SOURCE_IMAGE_WELCOME_2 },
  { text: 'intro_multiple_experts', picture: SOURCE_IMAGE_WELCOME_3 },
  { text: 'intro_share_expertise', picture: SOURCE_IMAGE_WELCOME_4 },
  { text: 'intro_collective_intelligence', picture: SOURCE_IMAGE_WELCOME_5 },
];
