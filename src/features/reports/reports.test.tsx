/*
 * Drives both report cards through their rendered buttons and fields against a test service, and
 * checks what that service has received. Failures, hanging and delays are ordered from the service
 * beforehand, for the report endpoint. The tests cover double presses, a retry after a failure,
 * answers that come after the card has closed, and a flagged answer whose request is cleared
 * before sending.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { insightReportActions } from '@/domain/insights/actions';
import { isrlText } from '../../../service/isrl';
import { serveApp, startSignedIn } from '../../../service/testApp';
import { InsightReportPrompt } from './InsightReportPrompt';
import { ReportPrompt } from './ReportPrompt';

const service = await serveApp();

const button = (name: string) => screen.getByRole('button', { name });
const reports = () => service.control('GET', 'reports');

/**
 * Goes back and forth once: the later checks of reason and explanation then also show that both
 * survive the change of stage.
 */
const fillIn = () => {
  fireEvent.click(screen.getByRole('radio', { name: 'Harmful' }));
  fireEvent.click(button('Continue'));
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'Wrong dose' } });
  fireEvent.click(button('Back'));
  fireEvent.click(button('Continue'));
};

test('the report of a case stays after a failure, and goes out once however often it is pressed', async () => {
  const { isrl } = await service.control('POST', 'cases', { title: 'A hot toe' });
  await service.control('POST', 'fault', { match: 'POST /api/v2/report', errors: [{ title: 'Not now' }] });
  const onSuccess = vi.fn();
  render(
    <Provider store={await startSignedIn(service)}>
      <ReportPrompt contextIsrl={isrl} onSuccess={onSuccess} />
    </Provider>,
  );
  expect(button('Continue').ariaDisabled).toBe('true');
  fillIn();
  fireEvent.click(button('Submit report'));
  // Pressed and not yet answered: the second stage locks its buttons until the failure is in.
  expect(button('Back').ariaDisabled).toBe('true');
  await waitFor(() => expect(button('Back').ariaDisabled).toBeNull());
  expect(onSuccess).not.toHaveBeenCalled();
  // Nobody presses again in the very moment in which the buttons come back.
  await act(async () => undefined);

  // Two plain clicks inside one act need no render between them, so the disabled state cannot be
  // relied on to stop the second; the ref has to.
  act(() => {
    button('Submit report').click();
    button('Submit report').click();
  });
  await waitFor(() => expect(onSuccess).toHaveBeenCalledOnce());
  expect(await reports()).toEqual([
    { reporter_id: 7, about: [isrl], reason: 'H', explanation: 'Wrong dose' },
  ]);
});

test.each([
  ['hangs', 'the same case', { hang: true }],
  ['is answered late', 'another case', { delay_ms: 500 }],
])('a closed report that %s leaves the next one about %s alone', async (_, about, fault) => {
  const [first, other] = await Promise.all(
    ['A hot toe', 'A cold foot'].map((title) => service.control('POST', 'cases', { title })),
  );
  const store = await startSignedIn(service);
  const open = (contextIsrl: string, onSuccess: () => void) => {
    const card = (
      <Provider store={store}>
        <ReportPrompt contextIsrl={contextIsrl} onSuccess={onSuccess} />
      </Provider>
    );
    return render(card).unmount;
  };
  const onLate = vi.fn();
  const close = open(first.isrl, onLate);
  fillIn();
  await service.control('POST', 'fault', { match: 'POST /api/v2/report', ...fault });
  fireEvent.click(button('Submit report'));
  close();

  const onSuccess = vi.fn();
  const isSame = about === 'the same case';
  open(isSame ? first.isrl : other.isrl, onSuccess);
  // The same case comes back with its draft, since onSent was not called, and already stands at
  // the submit button. Another case starts empty.
  if (!isSame) fillIn();
  // Makes sure that the late report has reached the service before the next one is sent.
  if ('delay_ms' in fault) await waitFor(async () => expect(await reports()).toHaveLength(1));
  fireEvent.click(button('Submit report'));
  await waitFor(() => expect(onSuccess).toHaveBeenCalledOnce());
  // The first card is gone, so its caller must hear nothing, even where its report did arrive.
  expect(onLate).not.toHaveBeenCalled();
});

test('the report of an answer arrives although its card forgets it at once, and the next one starts afresh', async () => {
  const store = await startSignedIn(service);
  const about = [isrlText('insightElement', 5)];
  store.dispatch(insightReportActions.setInsightReportRequest(true, 'Gout', about));
  render(
    <Provider store={store}>
      <InsightReportPrompt
        topLevelItemId="case"
        onSuccess={() => store.dispatch(insightReportActions.clearInsightReportAction())}
      />
    </Provider>,
  );
  screen.getByText('Gout');
  fillIn();
  // As another case's summary does when it closes.
  act(() => void store.dispatch(insightReportActions.clearInsightReportAction()));
  act(() => {
    button('Submit report').click();
    button('Submit report').click();
  });
  await waitFor(() =>
    expect(JSON.stringify(store.getState().ERROR)).toContain('Your report has been submitted'),
  );
  // The service must still get the flagged answer, which the card remembered after the store had
  // dropped it.
  expect(await reports()).toMatchObject([{ about, reason: 'H', explanation: 'Wrong dose' }]);

  // A new list of reported things gives ReportSteps a new key, so no reason may still be chosen.
  act(() => void store.dispatch(insightReportActions.setInsightReportRequest(true, 'Sepsis', [])));
  screen.getByText('Sepsis');
  expect(screen.queryByRole('radio', { checked: true })).toBeNull();
});
