import type { ComponentType, ReactNode } from 'react';

/** Drawn around a story, and around the decorators before it. */
export type Decorator = ComponentType<{ children: ReactNode }>;

export interface StoryGroup {
  /** The name in the gallery's list; no other group has it. */
  kind: string;
  decorators?: Decorator[];
  /** Each draws one view, under the name that the list gives it. */
  stories: Record<string, () => ReactNode>;
}

export interface ChosenStory {
  group: StoryGroup;
  name: string;
}
