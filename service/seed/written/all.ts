import type { WrittenCase } from '../writtenCase';
import { ACUTE_CASES } from './acute';
import { COMMUNITY_CASES, FREE_TEXT_CASE } from './community';
import { DAILY_CASES } from './daily';
import { DISCUSSIONS } from './discussions';
import { FIRST_COMMUNITY_CASES } from './firstCommunity';
import { PATTERN_CASES } from './patterns';
import { STUDY_CASES } from './studies';

/** Nobody in them is real. Their order gives them their hashes: the first is "/o/case1". */
export const WRITTEN_CASES: WrittenCase[] = [
  ...FIRST_COMMUNITY_CASES,
  ...PATTERN_CASES,
  ...DAILY_CASES,
  ...ACUTE_CASES,
  ...COMMUNITY_CASES,
  ...DISCUSSIONS,
  FREE_TEXT_CASE,
  ...STUDY_CASES,
];
