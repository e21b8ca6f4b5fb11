import { fireEvent } from '@testing-library/react';
import { pickMedia } from './photoPicker.web';

URL.createObjectURL = () => 'blob:1';

test.each([
  ['scan.jfif', [0xff, 0xd8], '.jpg'],
  ['scan', [0x89, 0x50], '.png'],
  ['Mrs Jones.pdf', [0x25, 0x50], '.pdf'],
  ['notes', [], ''],
])('the address of %s tells what it holds, and nothing else', async (name, start, extension) => {
  const picked = pickMedia({});
  const input = document.querySelector('input') as HTMLInputElement;
  Object.defineProperty(input, 'files', { value: [new File([new Uint8Array(start)], name)] });
  fireEvent.change(input);
  expect(await picked).toEqual([`blob:1#${extension}`]);
});
