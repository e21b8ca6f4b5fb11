import { DateTime } from '@/base/dateTime';
import { ClassId, type Code } from '@/base/enums';
import { BaseModel, readEach } from './baseModel';
import type { Incoming } from './incoming';
import { type ISRL, isrlUtils } from './isrl';
import { createItemIsrl } from './itemIsrl';
import { MediaItem } from './media';

export const NodeType = {
  /** The note's title line. */
  title: 'title',
  /** A finding. */
  entity: 'entity',
  /** A line of a list, shown like a finding. */
  li: 'li',
} as const;
export type NodeType = Code<typeof NodeType>;

/** One node of a note's simplified content. */
export interface SlateNode {
  modelName?: string;
  /** A `NodeType`; nodes of any other type show nothing. */
  type: string;
  id?: string;
  /** With markup characters escaped. */
  text: string;
  nodes: SlateNode[];
  media: MediaItem[];
}

/** By convention the title comes first, then the list of findings. */
export type NodeTree = SlateNode | NodeTree[];

type MaybeNode = Incoming | null | undefined;

/** Lists among the children are joined, one level deep. */
const readChildren = (children: MaybeNode[]): SlateNode[] =>
  SlateNode.fromApiDataList(Array.isArray(children[0]) ? children.flat() : children);

export const SlateNode = BaseModel<SlateNode>(
  { nodes: readChildren, media: MediaItem.fromApiDataList },
  { type: '', id: undefined, text: '', nodes: [], media: [] },
  'SlateNode',
  { preProcess: (data) => ({ ...data, nodes: data.nodes ?? [], media: data.media ?? [] }) },
);

const readTree = (tree: unknown): NodeTree =>
  Array.isArray(tree) ? tree.map(readTree) : SlateNode.fromApiData(tree as Incoming);

/** A case's findings, as a document with a title. */
export interface Note {
  modelName?: string;
  isrl?: ISRL | null;
  contextIsrl?: ISRL | null;
  chatHash: string;
  chatUuid: string;
  createdAt?: DateTime | null;
  editable: boolean;
  hash: string;
  id: string;
  /** The findings in the order in which solving reveals them. */
  observationIds: string[];
  pcHash: string;
  publishedAt?: DateTime | null;
  title: string;
  topLevelItemId: string;
  updatedAt?: DateTime | null;
  /** The editor's own document; only the editor looks inside. */
  value: unknown;
  simpleJson?: NodeTree | null;
  retrievedAt?: DateTime | null;
  primary: boolean;
}

const EMPTY_DOCUMENT = {
  nodes: [{ kind: 'block', type: 'title', nodes: [{ kind: 'text', leaves: [{ text: '' }] }] }],
};

/** Restored notes keep the time at which they first arrived. */
export const preProcess = (data: Incoming<Note>): Incoming<Note> => ({
  ...data,
  retrievedAt: data.retrievedAt || new DateTime(),
});

const NoteModel = BaseModel<Note>(
  {
    isrl: isrlUtils.fromAny,
    contextIsrl: isrlUtils.fromAny,
    createdAt: DateTime.fromAny,
    publishedAt: DateTime.fromAny,
    updatedAt: DateTime.fromAny,
    retrievedAt: DateTime.fromAny,
    simpleJson: readTree,
  },
  {
    isrl: undefined,
    contextIsrl: undefined,
    chatHash: '',
    chatUuid: '',
    createdAt: new DateTime(),
    editable: false,
    hash: '',
    id: '',
    observationIds: [],
    pcHash: '',
    publishedAt: undefined,
    title: '',
    topLevelItemId: '',
    updatedAt: new DateTime(),
    value: EMPTY_DOCUMENT,
    simpleJson: undefined,
    retrievedAt: undefined,
    primary: true,
  },
  'Note',
  { preProcess },
);

/** The editor's document stays as the service sent it: with other names in it, it would be another one. */
const fromApiData = (data?: Incoming | null, convertCase = true): Note => {
  if (!data || typeof data !== 'object') return NoteModel.fromApiData(data);
  const { value, ...fields } = data;
  const note = NoteModel.fromApiData(fields, convertCase);
  return value === undefined ? note : { ...note, value };
};

export const Note = {
  ...NoteModel,
  fromApiData,
  fromApiDataList: (list?: (Incoming | null | undefined)[] | null, convertCase = true): Note[] =>
    readEach(list, (data) => fromApiData(data, convertCase)),
  getIsrl: (note?: Partial<Note> | null): ISRL | undefined =>
    note ? note.isrl || createItemIsrl(ClassId.NOTE, note.id) : undefined,
};
