/*
 * Tests the records around questions and their answers: reading service data, working out limits,
 * scores and plain text, and surviving storage. The last group follows a term from a search hit
 * through an entity name to an answer element and back, where each step has to keep the ids that
 * the next one needs.
 */
import { Data, Garnish } from './collective';
import { ContextInsight } from './contextInsight';
import { EntityName } from './entityName';
import { Insight } from './insight';
import { InsightData } from './insightData';
import { isrlUtils } from './isrl';
import { AnswerType, Question } from './question';
import { Rationale } from './rationale';
import { RidadSemantic } from './semantic';
import { QuestionSynthesis } from './synthesis';
import { Specialty, Tag } from './tag';

/**
 * Used only as a sample to be read and written back unchanged; no test depends on its content.
 */
const ISRL_TEXT = 'CAEQARgtIKwC';

describe('questions and answers', () => {
  it('reads the services’ text forms of identifiers', () => {
    const question = Question.fromApiData({ context_isrl_string: ISRL_TEXT });
    expect(isrlUtils.toString(question.contextIsrl)).toBe(ISRL_TEXT);
    expect(question.clientGeneratedUuid).toBeTruthy();
  });

  it('shows a question as it was asked in a chat, without the tags of its message', () => {
    // Holds a bare '<' and '&' next to real tags, so removing the tags must not cut the text at
    // '<3.5' or demand valid XML.
    const title = '<agent isrl="x" ovh="">@Bo</agent>, K <3.5 & falling?';
    expect(Question.fromApiData({ title }).title).toBe('@Bo, K <3.5 & falling?');
  });

  it('knows how many answers a question takes', () => {
    const answerType = AnswerType.fromApiData({ params: { min_answers: 0, allow_custom: false } });
    // A minimum of 0 is raised to 1.
    expect(AnswerType.minAnswers(answerType)).toBe(1);
    // No maximum was sent, which reads as 0.
    expect(AnswerType.maxAnswers(answerType)).toBe(0);
    expect(AnswerType.allowCustom(answerType)).toBe(false);
    // Without an answer type, custom answers are allowed; only an explicit false forbids them.
    expect(AnswerType.allowCustom(null)).toBe(true);
  });

  it('shows a teaching point where a reason has no text', () => {
    expect(Rationale.fromApiData({ text: '', teaching_point: 'Look twice' }).text).toBe('Look twice');
  });

  // Text without a score tag gives NaN, while no text at all gives undefined. `toBe` compares with
  // Object.is, so NaN matches itself.
  test.each([
    ['Agreed: <syn score="82">Sepsis</syn>', 82],
    ['Agreed: sepsis', Number.NaN],
    [undefined, undefined],
  ])('the synthesis %j scores %s', (text, score) => {
    expect(QuestionSynthesis.getScore({ text })).toBe(score);
  });

  it('copies a synthesis as it reads', () => {
    // The end of the scored part becomes a line break, other tags vanish and entities are decoded.
    const text = '<syn score="82">Urate &lt;5 mg</syn>Named by <b>all</b> &amp; sundry.';
    expect(QuestionSynthesis.getPlaintext(text)).toBe('Urate <5 mg\nNamed by all & sundry.');
  });

  // The cut-off moves with the best score: 0.74 is left out beside 0.8, yet 0.45 counts beside
  // 0.5.
  test.each([
    [[], 0],
    [[0.8, 0.76, 0.74], 2],
    [[0.5, 0.45], 2],
  ])('of the scores %j, %i count as top', (scores, count) => {
    expect(Data.numTopInsights(Data.fromJS({ elements: scores.map((score) => ({ score })) }))).toBe(count);
  });

  it('reads the reasons behind an answer by user', () => {
    // The user id is a key here and has to survive the conversion of key names, so that 12 still
    // finds its reasons.
    const garnish = Garnish.fromApiData({
      user_id_to_rationales: { 12: [{ teaching_point: 'Look twice' }] },
    });
    expect(garnish.userIdToRationales[12]?.[0]?.text).toBe('Look twice');
  });

  it('keeps a case’s answers over restarts', () => {
    const contextInsight = ContextInsight.fromApiData({
      id: 1,
      context_isrl_string: ISRL_TEXT,
      question_insights: [{ id: 5 }, { id: 9 }],
    });
    const insight = Insight.fromApiData({
      client_generated_uuid: 'i1',
      created_at: '2024-05-06T10:20:00+00:00',
      insight_elements: [{ client_generated_uuid: 'e1' }, { client_generated_uuid: 'e2' }],
    });
    // The state holds the question insights beside the case's record.
    const data = InsightData.fromJS({
      contextInsight: { ...contextInsight, questionInsights: null },
      insightsLocal: { i1: insight },
    });

    // One restart: write the state out, pass it through JSON text and read it again.
    const restart = (held: InsightData) =>
      InsightData.fromJS(JSON.parse(JSON.stringify(InsightData.toJS(held, false))));
    // Restarting twice checks that what was read from storage can itself be stored without loss.
    const restored = restart(restart(data));

    // The question insights were set to null, so their ids must have been kept separately when the
    // service data was read.
    expect(restored.contextInsight?.questionInsightIds).toEqual([5, 9]);
    expect(isrlUtils.toString(restored.contextInsight?.contextIsrl)).toBe(ISRL_TEXT);
    expect(restored.insightsLocal.i1).toEqual(insight);
    // Two empty records must not share one default collection, or a change to one would show in
    // the other.
    expect(InsightData.fromJS({}).questions).not.toBe(InsightData.fromJS({}).questions);
  });
});

describe('names of concepts', () => {
  // Carries two ids: the description's own uuid and that of the concept it refers to. The next
  // test follows both.
  const hit = {
    content: {
      semantic_content: {
        uuid: 'description',
        referenced_component_uuid: 'concept',
        description_data: { text: 'Sepsis' },
      },
    },
    logging_url: '/log',
  };

  it('goes from a search hit to an answer’s term and back', () => {
    const [term] = RidadSemantic.fromSearchResponseList([hit]);
    expect(term).toMatchObject({ name: 'Sepsis', previewString: 'Sepsis', loggingUrl: '/log' });

    const name = EntityName.fromSemantic(term);
    // The description's uuid becomes the id and the referenced component becomes `conceptId`.
    expect(name).toMatchObject({ id: 'description', conceptId: 'concept', text: 'Sepsis' });

    const element = EntityName.toInsightElement(name);
    // The concept id travels as the topic of `ontologicalJson`, from where the way back recovers
    // it.
    expect(element).toMatchObject({ title: 'Sepsis', ontologicalJson: { topic: 'concept' } });
    expect(EntityName.fromInsightElement(element)).toEqual(name);
    // The specialty made from a term still carries the model name 'EntityName'.
    expect(Specialty.fromSemantic(term)?.modelName).toBe('EntityName');
  });

  it('takes the text from whichever field holds one', () => {
    // With both fields sent, `name` wins and overwrites `text`.
    expect(Tag.fromApiData({ text: 'A', name: 'B' })).toMatchObject({ text: 'B', name: 'B' });
    expect(EntityName.fromApiData({ preview_string: 'C' }).text).toBe('C');
    // An empty text given on purpose stays empty.
    expect(EntityName.fromJS({ text: '' }).text).toBe('');
    // A type that was sent is kept rather than replaced by the default for specialties.
    expect(Specialty.fromApiData({ type: 'FT', value_uuid: 'v' })).toMatchObject({ id: 'v', type: 'FT' });
  });
});
