/*
 * Shows the inputs that prompts use, from generic date and search fields to those of the user's
 * profile, each on a card. The inputs are created once at load and wrapped by inCard, and changes
 * from those that take onChangeAnswers go to the action log.
 */
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { DatePickerInput } from '@/features/profileEditor/DatePickerInput';
import { SearchInput } from '@/features/profileEditor/SearchInput';
import { UserAffiliationAssociationSearchInput } from '@/features/profileEditor/UserAffiliationAssociationSearchInput';
import { UserAffiliationRoleSearchInput } from '@/features/profileEditor/UserAffiliationRoleSearchInput';
import { UserCommunityInput } from '@/features/profileEditor/UserCommunityInput';
import { UserDateOfBirthInput } from '@/features/profileEditor/UserDateOfBirthInput';
import { UserSpecialtiesInput } from '@/features/profileEditor/UserSpecialtiesInput';
import { CardView } from '@/ui/card/CardView';
import { action } from '../kit/actionLog';
import { CenterView } from '../kit/CenterView';
import { inOwnStack, throwAwayStore } from '../kit/decorators';
import type { StoryGroup } from '../kit/story';
import { mockUser } from '../mocks/people';

const searchTermList = [
  { title: 'test 1', data: 1 },
  { title: 'test 2', data: 2 },
];
/**
 * One store for the lifetime of the module, so whatever the specialties input puts there is still
 * present when its story is opened again. Only that story is wrapped in a Provider here.
 */
const emptyStore = throwAwayStore();
const onChangeAnswers = action('onChangeAnswers');

/**
 * Receives a finished element, so its props are fixed at load; the state of an input still belongs
 * to each mounting. Hooks cannot be called in the argument.
 */
const inCard = (input: ReactNode) => () => <CardView>{input}</CardView>;

export const promptInputs: StoryGroup = {
  kind: 'Prompt - Inputs',
  decorators: [CenterView, inOwnStack('PromptInputs Story')],
  stories: {
    'Generic - Date Input': inCard(<DatePickerInput aria-label="Date" />),
    'Generic - Date of Birth': inCard(<UserDateOfBirthInput />),
    'Generic - Search Input': inCard(<SearchInput aria-label="Search" searchTermList={searchTermList} />),
    'User - Clinical Role Search Input': inCard(
      <UserCommunityInput user={mockUser} onChangeAnswers={onChangeAnswers} />,
    ),
    'User - Training Level Search Input': inCard(<UserAffiliationRoleSearchInput />),
    'User - Institution Search Input': inCard(<UserAffiliationAssociationSearchInput />),
    'User - Specialties Search Input': inCard(
      <Provider store={emptyStore}>
        <UserSpecialtiesInput onChangeAnswers={onChangeAnswers} />
      </Provider>,
    ),
  },
};
