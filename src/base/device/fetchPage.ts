import { fetch } from 'expo/fetch';
import { type Page, type PageRequest, readPage } from './readPage';

/** Unlike the toolkit's own, this `fetch` can stop at a redirect and in the middle of a body. */
export const fetchPage = (request: PageRequest): Promise<Page> => readPage(fetch, request);
