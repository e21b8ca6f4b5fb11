/*
 * Turns fixed texts into entity names; their ids are created on loading, so pick entries by text
 * or position.
 */
import { createUuid } from '@/base/device/uuid';
import { EntityName } from '@/models/entityName';

export const entityNames = [
  'Appendicitis',
  'Myocardial infarction',
  'Diabetes mellitus',
  'A really long entity name to test potential text wrapping',
  'STEMI',
  'Heart attack',
  'Cluster headache',
  'GERD',
].map((text) => EntityName.fromJS({ text, id: createUuid(), conceptId: createUuid() }));
