/*
 * Looks up queries in the full country list; a row with one region demands that nothing else
 * matches.
 */
import { searchCountries } from './countrySearch';
import { getCountryList } from './phoneNumbers';

test.each([
  ['usa', ['US']],
  ['U.S.A.', ['US']],
  ['us', ['US', 'VI']],
  ['uk', ['GB', 'UA']],
  ['engl', ['GB']],
  ['cote', ['CI']],
  ['+49', ['DE']],
])('"%s" finds %j first', (query, regions) => {
  const found = searchCountries(getCountryList(), query).map(({ region }) => region);
  expect(found.slice(0, 2)).toEqual(regions);
});
