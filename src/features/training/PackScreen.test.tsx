import { NavigationContext } from '@react-navigation/native';
import { legacy_createStore } from '@reduxjs/toolkit';
import { render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { INITIAL_STATE as INITIAL_MY_USER } from '@/domain/myUser/slice';
import { User } from '@/models/user';
import { MainNavigationService } from '@/navigation/service';
import { PackScreen } from './PackScreen';

test.each([
  ['O', 1],
  ['HP', 0],
])(
  'whoever a link leads to a pack is invited to the pilot, unless they are professionals: %s',
  (community, invitations) => {
    // The spy sits on a shared service and outlasts a single case, so its calls are reset before
    // each run.
    const navigate = vi.spyOn(MainNavigationService, 'navigate').mockReset().mockResolvedValue(undefined);
    const navigation = { setOptions: vi.fn(), isFocused: () => true, addListener: () => () => undefined };
    // The reducer returns this same object whatever is dispatched, so the user stays as set while
    // the screen's effects run.
    const state = { MY_USER: { ...INITIAL_MY_USER, USER: User.fromJS({ id: 7, community }) } };
    render(
      <Provider store={legacy_createStore(() => state)}>
        <NavigationContext value={navigation as never}>
          <PackScreen route={{}} />
        </NavigationContext>
      </Provider>,
    );
    // Calls are filtered by route name, so that navigation to other screens would not count.
    expect(navigate.mock.calls.filter(([name]) => name === 'RequestPilotModal')).toHaveLength(invitations);
  },
);
