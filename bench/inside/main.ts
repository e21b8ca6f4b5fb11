// What is measured inside of a page. The page draws nothing by itself.
import { measurePersistence } from '../persistence';
import { addToBareList } from './bareList';
import { measureDirectory, measureMessages } from './drawing';
import { measureHostileTexts, measureIdentifiers, measureParsing } from './reading';

const measurements = {
  directory: measureDirectory,
  hostileTexts: measureHostileTexts,
  identifiers: measureIdentifiers,
  messages: measureMessages,
  parsing: measureParsing,
  persistence: measurePersistence,
};

export type Measurements = typeof measurements;

Object.assign(window, { measurements, addToBareList });
