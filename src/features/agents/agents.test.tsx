/*
 * Renders mentions, photos and a row of photos with a real store and checks what they show, what a
 * press opens and what is counted. Navigation and tracking are replaced by recording functions, so
 * a press ends in a call that can be inspected. Those functions are shared by all the tests, and
 * are cleared before each one so that the counts start at zero.
 */
import { legacy_createStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { track } from '@/base/analytics';
import { ClassId } from '@/base/enums';
import { INITIAL_STATE as INITIAL_MY_USER } from '@/domain/myUser/slice';
import { INITIAL_PROFILE_STATE } from '@/domain/profile/slice';
import { createAgentIsrl } from '@/models/agent';
import { Group } from '@/models/group';
import { User } from '@/models/user';
import { MainNavigationService } from '@/navigation/service';
import type { AppState } from '@/runtime/store/state';
import { CvnPressable } from '@/ui/press/CvnPressable';
import { AgentImageList } from './AgentImageList';
import { AgentMention } from './AgentMention';
import { AgentPhoto, type AgentPhotoProps } from './AgentPhoto';

// Just `track` is replaced; the event names and the rest of the module stay real. Vitest hoists
// this above the imports, so the components get the replacement too.
vi.mock('@/base/analytics', async (original) => ({ ...(await original<object>()), track: vi.fn() }));
const navigate = vi.spyOn(MainNavigationService, 'navigate').mockImplementation(() => undefined as never);
// `mockClear` forgets the recorded calls but keeps the implementation, so navigation stays inert
// from test to test.
beforeEach(() => {
  navigate.mockClear();
  vi.mocked(track).mockClear();
});

/**
 * Three words in the name give the initials AMF, which later tests look for.
 */
const ann = User.fromJS({
  id: 77,
  fullName: 'Ann Marie Fox',
  profilePhoto: { smallUrl: 'https://a.test/1.png' },
});
/**
 * Has no picture, so it is drawn as the initials WN.
 */
const ward = Group.fromJS({ id: 9, fullName: 'Ward Nine', isrl: createAgentIsrl(ClassId.GROUP, 9) });

/**
 * The reducer ignores the action's type: an action with a `state` replaces the whole state and
 * does not merge into it, and one without leaves it alone. The store is returned so that a test
 * can dispatch or render again with it.
 */
const show = (element: ReactElement, state: Partial<AppState> = {}) => {
  const store = legacy_createStore((current = state, action: { type: string; state?: Partial<AppState> }) => {
    return action.state ?? current;
  });
  return { store, ...render(<Provider store={store}>{element}</Provider>) };
};

describe('a mention', () => {
  test('shows the message’s own text until the directory knows the user', () => {
    const { store } = show(<AgentMention agentIsrl={ann.isrl} agentName="Dr Fox" />);
    fireEvent.click(screen.getByText('Dr Fox'));
    expect(navigate).toHaveBeenCalledWith('ProfileScreenModal', { userId: 77, userName: 'Dr Fox' });
    // `act` lets the new render finish before the next click, and `void` keeps the dispatched
    // action from being returned to it.
    act(() => void store.dispatch({ type: 'known', state: { USERS: { 77: ann } } }));
    fireEvent.click(screen.getByText('@Ann Marie Fox'));
    expect(navigate).toHaveBeenLastCalledWith('ProfileScreenModal', {
      userId: 77,
      userName: 'Ann Marie Fox',
    });
  });

  // The last column is the agent that the handler must receive. Undefined means that it is called
  // without a known agent, null that it must not be called at all.
  test.each([
    ['nobody', {}, '@Unknown', undefined],
    [
      'somebody who hides',
      { agentIsrl: createAgentIsrl(ClassId.USER, -104), agentName: '@Anonymous' },
      '@Anonymous',
      undefined,
    ],
    ['a user without a name', { agent: User.fromJS({ id: 5 }), disablePress: true }, '@Anonymous', null],
    ['a group', { agent: ward }, '@Ward Nine', ward],
  ])('of %s opens no profile', (_case, props, text, agent) => {
    const onPress = vi.fn();
    show(<AgentMention {...props} onPress={onPress} />);
    fireEvent.click(screen.getByText(text));
    // Compares the full list of calls, so a handler that fired twice would fail as well.
    expect(onPress.mock.calls).toEqual(agent === null ? [] : [[{ agent }]]);
    expect(navigate).not.toHaveBeenCalled();
  });

  // Clicks bubble in the DOM, so the surrounding message would be pressed too if the mention did
  // not stop the event.
  test('keeps its press from the message around it', () => {
    const pressMessage = vi.fn();
    show(
      <CvnPressable role="none" onPress={pressMessage}>
        <AgentMention agent={ann} />
      </CvnPressable>,
    );
    fireEvent.click(screen.getByText('@Ann Marie Fox'));
    expect(navigate).toHaveBeenCalledTimes(1);
    expect(pressMessage).not.toHaveBeenCalled();
  });
});

describe('a photo', () => {
  // Gives a name but no picture; the id alone varies between the cases.
  const userWithId = (id?: number) => ({ agent: User.fromJS({ id, fullName: 'Bo Li' }) });

  // Id 4 is an ordinary user. 1, 2, 3 and 5 are positive but reserved; 0 and undefined count as
  // missing, and -7 is negative. The override is tried both ways, and the empty props stand for a
  // photo without an agent.
  test.each<[AgentPhotoProps, boolean]>([
    [userWithId(4), true],
    ...[1, 2, 3, 5, 0, -7, undefined].map((id): [AgentPhotoProps, boolean] => [userWithId(id), false]),
    [{ ...userWithId(4), showAnonymous: true }, false],
    [{ ...userWithId(4), isPressDisabledOverride: true }, false],
    [{ ...userWithId(-7), isPressDisabledOverride: false }, true],
    [{}, false],
  ])('case %#: can be pressed as its agent allows', (props, canPress) => {
    show(<AgentPhoto {...props} testID="photo" />);
    fireEvent.click(screen.getByTestId('photo'));
    expect(navigate).toHaveBeenCalledTimes(canPress ? 1 : 0);
    // A disabled photo must also lose its button role, so that screen readers don't offer a press
    // that does nothing.
    expect(screen.queryAllByRole('button')).toHaveLength(canPress ? 1 : 0);
  });

  // Id 9 is positive and its class is not that of a user, so the photo can be pressed, but the
  // step that opens a profile is skipped.
  test('of a group opens nothing, but is counted', () => {
    show(<AgentPhoto agent={ward} analyticsLocation="Header" />);
    fireEvent.click(screen.getByRole('button', { name: 'Ward Nine' }));
    expect(navigate).not.toHaveBeenCalled();
    // The event names are written out rather than imported, so renaming them in the constants
    // makes this fail.
    expect(track).toHaveBeenCalledWith(
      'user_PHOTO_THUMBNAIL',
      'clicked',
      expect.objectContaining({ source: 'Header' }),
    );
  });

  // Gives undefined when no image is drawn, so a test can check for its absence without an
  // exception.
  const picture = (container: HTMLElement) => container.querySelector('img')?.getAttribute('src');

  // The text is empty at first, as initials are not drawn while the picture stands. The second
  // render keeps the same store and component, which shows that a new URL clears the earlier
  // failure.
  test('falls back to the initials when the picture fails, until there is another one', async () => {
    const { container, rerender, store } = show(<AgentPhoto agent={ann} />);
    expect([picture(container), container.textContent]).toEqual(['https://a.test/1.png', '']);
    fireEvent.error(container.querySelector('img') as Element);
    await screen.findByText('AMF');
    rerender(
      <Provider store={store}>
        <AgentPhoto agent={ann} url="https://a.test/2.png" />
      </Provider>,
    );
    expect(screen.queryByText('AMF')).toBeNull();
  });

  // Searches the markup and not just the text, so a name left in an attribute such as the label is
  // found too.
  test('of an anonymous agent gives neither face nor name away', () => {
    const { container } = show(<AgentPhoto agent={ann} showAnonymous />);
    expect(picture(container)).toBeUndefined();
    expect(container.innerHTML).not.toMatch(/AMF|Fox/);
  });

  // The chosen picture applies because the agent is the viewer; it must win over the URL in the
  // agent's own record.
  test('shows a newly chosen picture before it is uploaded', () => {
    const { container } = show(<AgentPhoto agent={ann} />, {
      MY_USER: { ...INITIAL_MY_USER, USER: ann },
      PROFILE: { ...INITIAL_PROFILE_STATE, optimisiticProfilePhoto: 'blob:new' },
    });
    expect(picture(container)).toBe('blob:new');
  });
});

// With four agents and three places, two are drawn and the third place counts the remaining 4 - 2
// = 2. The group has no picture, hence one image and the text WN.
test('a row of photos shows as many people as it has room for, and counts the others', () => {
  const { container } = show(<AgentImageList agents={[ann, ward, ann, ann]} maxImageCount={3} />);
  expect([container.querySelectorAll('img').length, container.textContent]).toEqual([1, 'WN+2']);
});
