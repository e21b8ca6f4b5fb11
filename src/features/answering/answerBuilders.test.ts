/*
 * Checks how a list of terms is built from an earlier answer and how an answer is built from such
 * a list. The first test goes from insight to list; the others go back from list to insight
 * through the helper listOf, which keys each row's flags by the client id it gives to the row.
 */
import { EntityName } from '@/models/entityName';
import { InsightElement } from '@/models/insight';
import { RidadSemantic } from '@/models/semantic';
import {
  _generateInitialEntityNameListFromOptionsAndInsight,
  _generateLatestInsight,
} from './answerBuilders';

// Both rows store B as answered and offer it as an option. A typed B has its own id, so the
// option's flags land on another key and B stays editable. A chosen B shares the option's id, so
// the option's flags overwrite editable but leave the tick.
test.each([
  ['typed', 'b-typed', { editable: true, isSelected: true }],
  ['chosen', 'B', { editable: false, isSelected: true }],
])('a %s term comes back ticked, ahead of the other options and an empty row', (_, uuid, flagsOfB) => {
  const { entityNames, entityNameClientIdToMetadataMap: flags } =
    _generateInitialEntityNameListFromOptionsAndInsight({
      insightElements: InsightElement.fromJSList([
        { title: 'A', clientGeneratedUuid: 'A' },
        { title: 'B', clientGeneratedUuid: uuid },
      ]),
      answerOptions: ['B', 'C'].map((name) => RidadSemantic.fromJS({ name, clientGeneratedUuid: name })),
    });
  expect(
    entityNames.map((name) => ({ text: name.text, ...flags[name.clientGeneratedUuid ?? ''] })),
  ).toMatchObject([
    { text: 'A', editable: true, isSelected: true },
    { text: 'B', ...flagsOfB },
    { text: 'C', editable: false },
    { text: undefined, editable: true, isSelected: false, draggable: false },
  ]);
  // An option that was not chosen gets no isSelected flag at all, hence falsy and not false.
  expect(flags.C?.isSelected).toBeFalsy();
});

const listOf = (...rows: [text: string, isSelected: boolean, id?: string][]) => ({
  entityNames: rows.map(([text, , id], at) =>
    EntityName.fromJS({ text, id, clientGeneratedUuid: `row ${at}` }),
  ),
  entityNameClientIdToMetadataMap: Object.fromEntries(
    rows.map(([, isSelected], at) => [`row ${at}`, { isSelected }]),
  ),
});

// "fever" is not ticked and the blank row is empty once trimmed, so both go. The second "sepsis"
// repeats the first after trimming, and "Embolism" shares id 5 with "PE". Positions are counted
// after this, which gives 0 and 1.
test('an answer holds each ticked term once, trimmed, in the order shown', () => {
  const { insightElements, clientGeneratedUuid: insightUuid } = _generateLatestInsight(
    listOf(
      ['fever', false],
      [' sepsis ', true],
      ['sepsis', true],
      [' ', true],
      ['PE', true, '5'],
      ['Embolism', true, '5'],
    ),
  );
  expect(insightElements).toMatchObject([
    { title: 'sepsis', position: 0, insightUuid },
    { title: 'PE', position: 1, insightUuid, ontologicalJson: { id: '5' } },
  ]);
});

test('a draft is carried on until it is sent; what follows is a new attempt', () => {
  const terms = listOf(['sepsis', true]);
  const draft = _generateLatestInsight({ ...terms, questionInsight: { id: 4 } });
  // No questionInsight is passed here, so the 4 expected below must come from the draft.
  const sent = _generateLatestInsight({ ...terms, insight: draft, setSubmittedAt: true });
  const next = _generateLatestInsight({ ...terms, insight: sent });
  expect(sent).toMatchObject({ clientGeneratedUuid: draft.clientGeneratedUuid, questionInsightId: 4 });
  expect(next.clientGeneratedUuid).not.toBe(sent.clientGeneratedUuid);
  expect([draft, sent, next].map(({ submittedAt }) => Boolean(submittedAt))).toEqual([false, true, false]);
});
