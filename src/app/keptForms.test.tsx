/*
 * Runs each form through the same round: draw it, fill it in, start the app again, draw it anew,
 * then give it up. What the fields show is compared at each stop, so a row of the table supplies
 * only the card and the steps to fill in and abandon it. All rows share one service, while every
 * row signs in to its own store.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { myUserSelectors } from '@/domain/myUser/selectors';
import { CmePrompt } from '@/features/cme/CmePrompt';
import { SetGoalModal } from '@/features/goals/SetGoalModal';
import { CreditCardPaymentPrompt } from '@/features/payments/CreditCardPaymentPrompt';
import { GiftPrompt } from '@/features/payments/GiftPrompt';
import { UpdateUserIdentifierPrompt } from '@/features/profileEditor/UpdateUserIdentifierPrompt';
import { UpdateUserPrompt } from '@/features/profileEditor/UpdateUserPrompt';
import { ReportPrompt } from '@/features/reports/ReportPrompt';
import { CmeCredit } from '@/models/cme';
import type { User } from '@/models/user';
import { isrlText } from '../../service/isrl';
import { serveApp, startAgain, startSignedIn } from '../../service/testApp';

// Calls back at once, so nothing drawn here waits for a splash screen to go. Vitest hoists this
// above the imports.
vi.mock('@/runtime/bootSplash', () => ({
  callbackOnBootsplashIsHidden: (callback: () => void) => callback(),
}));

const service = await serveApp();

const [contextIsrl, gifteeIsrl] = [isrlText('insight', 5), isrlText('user', 9)];
const ignore = () => {};
const navigation = { canGoBack: () => false, goBack: ignore } as never;

const press = (role: string, name: string | RegExp) => fireEvent.click(screen.getByRole(role, { name }));
const type = (name: string | RegExp, value: string) =>
  fireEvent.change(screen.getByLabelText(name), { target: { value } });
const cancel = () => fireEvent.click(screen.getByText('Cancel'));

/** All that somebody can fill in, as it stands. */
const shown = () =>
  [...document.querySelectorAll<HTMLInputElement>('input, textarea, [role]')]
    .map((field) => field.value || field.ariaChecked || field.ariaValueNow)
    .filter(Boolean);

test.each<[string, (user: User) => ReactNode, fillIn: () => void, giveUp: () => void]>([
  [
    'a gift',
    () => <GiftPrompt {...{ contextIsrl, gifteeIsrl }} />,
    () => {
      press('radio', /5/);
      type(/message/i, 'Well seen');
      press('switch', /./);
    },
    cancel,
  ],
  ['a purchase', () => <CreditCardPaymentPrompt />, () => type('Other amount', '35'), cancel],
  [
    'a report',
    () => <ReportPrompt contextIsrl={contextIsrl} />,
    () => {
      press('radio', 'Harmful');
      press('button', 'Continue');
      type(/claim/, 'Wrong dose');
    },
    () => {
      // This runs on the card drawn after the restart. It must have reopened at the step behind
      // Continue, or there is no Back button and the query throws.
      press('button', 'Back');
      cancel();
    },
  ],
  [
    'a weekly goal',
    () => <SetGoalModal navigation={navigation} />,
    () => {
      fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowRight' });
      press('checkbox', /./);
    },
    () => press('button', 'Skip'),
  ],
  [
    'a survey',
    () => (
      <CmePrompt
        cmeCredit={CmeCredit.fromJS({ contextIsrl })}
        promptRouterRef={{ current: null }}
        onCancel={ignore}
      />
    ),
    () => press('radio', /./),
    cancel,
  ],
  [
    'a field of the profile',
    (user) => <UpdateUserPrompt user={user} apiField="about" />,
    () => type('About me', 'On nights'),
    cancel,
  ],
  [
    'another phone number',
    () => (
      <UpdateUserIdentifierPrompt apiField="phone_number" initialValue="+12015550107" onCancel={ignore} />
    ),
    () => {
      type('Phone number', '79');
      fireEvent.click(screen.getByLabelText(/^Country:/));
      // The search box is looked up after the click that opens the list, as getByRole throws when
      // it finds nothing.
      const search = screen.getByRole('textbox', { name: 'Select a country' });
      fireEvent.change(search, { target: { value: 'United Kingdom' } });
      fireEvent.keyDown(search, { key: 'Enter' });
    },
    cancel,
  ],
])('what was filled in of %s is there again, until it is given up', async (_, draw, fillIn, giveUp) => {
  let store = await startSignedIn(service);
  const open = async () => {
    // Unmounts the card before, or queries for a single element could match two.
    cleanup();
    const card = draw(myUserSelectors.getUser(store.getState()));
    // Awaiting act lets effects and settled promises update the card before its fields are read.
    await act(async () => void render(<Provider store={store}>{card}</Provider>));
    return shown();
  };
  const untouched = await open();
  fillIn();
  const filledIn = shown();
  // Without this, steps that changed nothing would let the later comparisons pass.
  expect(filledIn).not.toEqual(untouched);
  // open reads this variable on every call, so the next card gets the new store. For the purchase,
  // 35 must show again there.
  store = await startAgain();
  expect(await open()).toEqual(filledIn);
  giveUp();
  // No restart comes between: giving up must clear the form in the running store, so 35 is gone.
  expect(await open()).toEqual(untouched);
});
