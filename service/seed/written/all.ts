import type { WrittenCase } from '../writtenCase';

export const WRITTEN_CASES: WrittenCase[] = [];
