import { NavigationContext } from '@react-navigation/native';
import { render } from '@testing-library/react';
import { MainNavigationService } from '@/navigation/service';
import { CvnToast } from '@/ui/overlay/CvnToast';
import { useAppConsumerGate } from './pilotGate';
import { useFeatureFlags } from './useFeatureFlags';

vi.mock('./useFeatureFlags', () => ({ useFeatureFlags: vi.fn() }));
const opened = vi.spyOn(MainNavigationService, 'navigate').mockImplementation((() => {}) as never);
const toast = vi.spyOn(CvnToast.prototype, 'show').mockImplementation(() => {});

type Answers = { onRequest(): void; onCancel(): void };

const Screen = ({ outcome }: { outcome: boolean }) => {
  useAppConsumerGate({ onRequest: () => outcome, onCancel: () => outcome });
  return null;
};

const open = ({ isConsumer = true, canGoBack = true, outcome = false } = {}) => {
  vi.clearAllMocks();
  vi.mocked(useFeatureFlags).mockReturnValue({ APP_CONSUMER: isConsumer } as never);
  const navigation = { canGoBack: () => canGoBack, goBack: vi.fn() };
  const tree = () => (
    <NavigationContext.Provider value={navigation as never}>
      <Screen outcome={outcome} />
    </NavigationContext.Provider>
  );
  render(tree()).rerender(tree());
  const [name, answers] = (opened.mock.lastCall ?? []) as unknown as [string?, Answers?];
  return { name, answers, leaves: navigation.goBack, times: opened.mock.calls.length };
};

test('only consumers meet the gate, once per screen', () => {
  expect(open()).toMatchObject({ name: 'RequestPilotModal', times: 1 });
  expect(open({ isConsumer: false }).times).toBe(0);
});

test.each([
  ['leaves the screen', {}, 1],
  ['stays on the first screen', { canGoBack: false }, 0],
  ['leaves the rest to a caller who says so', { outcome: true }, 0],
])('cancelling %s', (_, options, times) => {
  const { answers, leaves } = open(options);
  answers?.onCancel();
  expect(leaves).toHaveBeenCalledTimes(times);
});

test.each([
  [false, 1],
  [true, 0],
])('a request is thanked for, unless the caller did so: %s', (outcome, times) => {
  const { answers, leaves } = open({ outcome });
  answers?.onRequest();
  expect(toast).toHaveBeenCalledTimes(times);
  expect(leaves).not.toHaveBeenCalled();
});
