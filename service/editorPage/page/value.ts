import type { Node } from 'prosemirror-model';
import { readText, writeText } from './markup';
import { doc, finding, line, list, tile, title } from './schema';

export type Media = Record<string, unknown>;

export interface Finding {
  id: string;
  /** In message markup. */
  text: string;
  media: Media[];
  nodes: Finding[];
}

/** A note as the service keeps it. */
export interface Value {
  title: string;
  findings: Finding[];
}

/** The files of tiles, by their keys. One that is still being uploaded is not here yet. */
export const files = new Map<string, Media>();

/** Pages on plain http have no `crypto.randomUUID`. */
export const createUuid = () =>
  '10000000-1000-4000-8000-100000000000'.replace(/[018]/g, (digit) => {
    const [random = 0] = crypto.getRandomValues(new Uint8Array(1));
    return (Number(digit) ^ (random & (15 >> (Number(digit) / 4)))).toString(16);
  });

/** The app's record of a file in the service's spelling, without what holds on one device only. */
export const toStoredMedia = ({ id, name, mimeType, mediaType, original, variants }: Media): Media => ({
  id,
  name,
  mime_type: mimeType,
  media_type: mediaType,
  original,
  variants,
});

const toTile = (media: Media) => {
  const key = createUuid();
  files.set(key, media);
  return tile.create({ key });
};

export const tilesOf = (node: Node) => node.children.filter(({ type }) => type === tile);
export const listOf = (node: Node) => node.children.find(({ type }) => type === list);

export const toNode = ({ id, text = '', media = [], nodes = [] }: Partial<Finding>): Node =>
  finding.create({ id }, [
    line.create(null, readText(text)),
    ...media.map(toTile),
    ...(nodes.length > 0 ? [list.create(null, nodes.map(toNode))] : []),
  ]);

const toFinding = (node: Node): Finding => ({
  id: node.attrs.id,
  text: writeText(node.child(0)),
  media: tilesOf(node)
    .map(({ attrs }) => files.get(attrs.key))
    .filter((media) => media !== undefined),
  nodes: listOf(node)?.children.map(toFinding) ?? [],
});

/** A note without findings gets an empty one to write in. */
export const toDocument = (value: Value, newId: () => string): Node =>
  doc.create(null, [
    title.create(null, readText(value.title)),
    list.create(null, value.findings.length > 0 ? value.findings.map(toNode) : toNode({ id: newId() })),
  ]);

export const toValue = (document: Node): Value => ({
  title: writeText(document.child(0)),
  findings: document.child(1).children.map(toFinding),
});

export interface Found {
  node: Node;
  at: number;
}

export const findAll = (document: Node, isWanted: (node: Node) => boolean): Found[] => {
  const found: Found[] = [];
  document.descendants((node, at) => {
    if (isWanted(node)) found.push({ node, at });
    return !node.isTextblock;
  });
  return found;
};

export const findById = (document: Node, id: unknown): Found | undefined =>
  findAll(document, ({ type, attrs }) => type === finding && attrs.id === id)[0];
