/*
 * Tests the object that `BaseModel` returns, using two small models, one nested in a list of the
 * other. The first group feeds `fromJS` and `fromApiData` with missing, empty, snake-case and
 * nested data and looks at the records that come out. The second writes records with `toJS`, for
 * sending and for storing, and reads the stored form back.
 */
import { DateTime } from '@/base/dateTime';
import { BaseModel } from './baseModel';
import { type ISRL, isrlUtils } from './isrl';

interface Reply {
  modelName?: string;
  text: string;
}
const Reply = BaseModel<Reply>({}, { text: '' }, 'Reply');

interface Remark {
  modelName?: string;
  isrl: ISRL | null;
  createdAt: DateTime | null;
  position: number;
  note: string | null;
  replies: Reply[];
  extra?: Record<string, unknown>;
}
/**
 * Kept under a name because `fromJS` hands out this very object when there is no data, which the
 * first test checks by identity.
 */
const defaults = { isrl: null, createdAt: null, position: 1, note: null, replies: [] };
const Remark = BaseModel<Remark>(
  { isrl: isrlUtils.fromAny, createdAt: DateTime.fromAny, replies: Reply.fromJSList },
  defaults,
  'Remark',
);

const ISRL_TEXT = 'CAEQARgtIKwC';

describe('building records', () => {
  it('gives the bare defaults for nothing, and a fresh record for an empty one', () => {
    expect(Remark.fromJS(null)).toBe(defaults);
    expect(Remark.isInstance(Remark.fromJS(null))).toBe(false);
    expect(Remark.fromJS({})).toEqual({ ...defaults, modelName: 'Remark' });
    expect(Remark.isInstance(Remark.fromJS({}))).toBe(true);
  });

  it('converts what a service sent, at every depth', () => {
    // `contextIsrl` has no converter in this model, so only its name changes and the text stays.
    const remark = Remark.fromApiData({
      isrl: ISRL_TEXT,
      created_at: '2021-06-02 19:48:37.522539+00:00',
      position: 0,
      context_isrl: ISRL_TEXT,
      replies: [null, { text: 'a', sent_by: 7 }],
    });
    expect(isrlUtils.toString(remark.isrl)).toBe(ISRL_TEXT);
    expect(remark.createdAt?.toDate().toISOString()).toBe('2021-06-02T19:48:37.522Z');
    expect(remark).toMatchObject({
      position: 0,
      contextIsrl: ISRL_TEXT,
      replies: [{ text: 'a', sentBy: 7, modelName: 'Reply' }],
    });
  });

  it('leaves the names alone unless asked', () => {
    expect(Remark.fromJS({ created_at: 'x' })).toMatchObject({ created_at: 'x', createdAt: null });
  });

  it('drops the empty places of a list', () => {
    expect(Reply.fromJSList([undefined, { text: 'a' }, null, { text: 'b' }])).toHaveLength(2);
    expect(Reply.fromApiDataList(undefined)).toEqual([]);
  });

  it('runs its own steps around the conversion', () => {
    // `sentAt` becomes a date only because `preProcess` moves it to `createdAt` before the
    // converters run. `postProcess` then finds a `DateTime` there, and 2020-01-05 gives the note
    // 2020.
    const Timed = BaseModel<Remark>({ createdAt: DateTime.fromAny }, defaults, 'Timed', {
      preProcess: (data) => ({ ...data, createdAt: data.createdAt ?? data.sentAt }),
      postProcess: (record) => ({ ...record, note: record.createdAt?.toString({ format: 'YYYY' }) ?? null }),
    });
    expect(Timed.fromJS({ sentAt: '2020-01-05' }).note).toBe('2020');
  });
});

describe('writing records', () => {
  const remark = Remark.fromJS({
    isrl: ISRL_TEXT,
    createdAt: '2021-06-02T19:48:37Z',
    position: 0,
    replies: [{ text: '' }],
    extra: { isrl: 1 },
  });

  it('leaves out what holds nothing, and keeps zeros', () => {
    // The date is compared as a moment, so the test doesn't depend on how `DateTime` writes its
    // text.
    const { created_at, ...written } = Remark.toJS(remark);
    expect(new Date(created_at).toISOString()).toBe('2021-06-02T19:48:37.000Z');
    expect(written).toEqual({
      isrl: ISRL_TEXT,
      position: 0,
      replies: [{ text: '', model_name: 'Reply' }],
      extra: { isrl: 1 },
      model_name: 'Remark',
    });
  });

  it('gives back the same record from its stored form', () => {
    // `note` is null and isn't written at all; its default brings the null back.
    expect(Remark.fromJS(JSON.parse(JSON.stringify(Remark.toJS(remark, false))))).toEqual(remark);
  });

  it('keeps identifiers inside free maps as they are', () => {
    const isrl = isrlUtils.fromString(ISRL_TEXT);
    // `extra` has no `modelName`, so `write` hands back the same map without looking inside.
    expect(Remark.toJS({ extra: { isrl } }, false).extra.isrl).toBe(isrl);
  });
});
