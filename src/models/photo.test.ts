import { rootUrl } from '@/base/settings';
import { addRootUrlIfPartial, isValidUrl, parseProfilePhotoFromApiData } from './photo';

test.each([
  ['https://images.example.org/a.jpg?size=2', true],
  ['HTTPS://user:secret@example.org', true],
  ['http://8.8.8.8:8080/a', true],
  ['https://bücher.example/ä', true],
  ['http://localhost:4010/a.jpg', false],
  ['http://10.1.2.3/a', false],
  ['http://172.20.0.1/a', false],
  ['http://300.1.1.1/a', false],
  ['https://example.org/a b', false],
  ['https://-example.org', false],
  ['ftp:/example.org', false],
  ['media/a.jpg', false],
])('%s is a public address: %s', (url, isPublic) => {
  expect(isValidUrl(url)).toBe(isPublic);
});

test.each(['media/a.jpg', '/media/a.jpg', `${rootUrl}/media/a.jpg`])('%s is completed once', (url) => {
  const complete = addRootUrlIfPartial(url);
  expect(complete).toBe(`${rootUrl}/media/a.jpg`);
  expect(addRootUrlIfPartial(complete)).toBe(complete);
});

it('leaves no address of a photo unset', () => {
  expect(parseProfilePhotoFromApiData({ id: 3, smallUrl: '/s.jpg' })).toMatchObject({
    id: 3,
    smallUrl: `${rootUrl}/s.jpg`,
    thumbUrl: '',
  });
  expect(parseProfilePhotoFromApiData(null).id).toBe(-1);
});
