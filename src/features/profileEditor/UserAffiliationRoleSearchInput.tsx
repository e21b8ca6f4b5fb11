import { t } from '@/base/strings';
import { ALL_ROLES, ROLE } from '@/models/roles';
import { FuzzySearchInput } from './FuzzySearchInput';
import type { SearchInputProps } from './SearchInput';

// By the order of the characters: a title comes before its longer forms.
const ROLES = ALL_ROLES.map((role) => ({ title: ROLE.getDisplayValue(role) ?? '', data: role })).sort(
  (one, other) => (one.title < other.title ? -1 : 1),
);

/** What the user does at the institution. */
export const UserAffiliationRoleSearchInput = (props: SearchInputProps<string>) => (
  <FuzzySearchInput
    searchTermList={ROLES}
    placeholder={t('edit_profile_role_hint')}
    initialShowSearchResults={!props.initialValue}
    {...props}
  />
);
