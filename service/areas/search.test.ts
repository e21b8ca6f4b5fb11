/*
 * Checks on a running test service that abbreviations, everyday names and loose spellings bring up
 * the intended term as the first hit.
 */
import { startTestService } from '../testing';

const service = await startTestService();
afterAll(() => service.close());

const TYPINGS = {
  PE: 'Pulmonary embolism',
  mi: 'Myocardial infarction',
  'heart attack': 'Myocardial infarction',
  'a-fib': 'Atrial fibrillation',
  'ct head': 'Head CT',
  abx: 'Antibiotics',
  'crohn’s': 'Crohn disease',
  'guillain barre': 'Guillain-Barré syndrome',
  'pulm emb': 'Pulmonary embolism',
  'bells palsy': 'Bell palsy',
  anaemia: 'Anemia',
  pneumonia: 'Community-acquired pneumonia',
};

test('what a clinician types finds what they mean first', async () => {
  const token = await service.signIn({ id: 7 });
  // Pairs what was typed with the first hit, so that a failure shows which entry went wrong; no
  // hit gives undefined.
  const first = async (typed: string) => {
    const { result } = await service.call('GET', `/api/v2/ontology/?q=${typed}`, undefined, token);
    return [typed, result[0].hits[0]?.name];
  };
  expect(Object.fromEntries(await Promise.all(Object.keys(TYPINGS).map(first)))).toEqual(TYPINGS);
});
