import { act, render } from '@testing-library/react';
import { withPictures } from '@/ui/widgets/pictureRetry';
import { ProgressiveImage } from './ProgressiveImage';

test('a picture that failed is loaded again once that may succeed', async () => {
  const asked: string[] = [];
  class Unreachable {
    onerror?(event: unknown): void;
    set src(uri: string) {
      asked.push(uri);
      // Fails after the setter has returned, as a real load would.
      queueMicrotask(() => this.onerror?.({ nativeEvent: {} }));
    }
  }
  vi.stubGlobal('Image', Unreachable);
  onTestFinished(() => void vi.unstubAllGlobals());
  await act(async () => void render(<ProgressiveImage origUrl="/ecg.jpg" />));
  expect(asked).toEqual(['/ecg.jpg']);
  await act(async () => withPictures()());
  expect(asked).toEqual(['/ecg.jpg', '/ecg.jpg']);
});
