import { Schema } from 'prosemirror-model';

const read = (name: string) => (element: HTMLElement) => ({ [name]: element.dataset[name] ?? null });

/** A title over a list of findings; a finding is a line, its files, and the findings under it. */
export const schema = new Schema({
  nodes: {
    doc: { content: 'title list' },
    text: {},
    line: { content: 'text*', whitespace: 'pre', toDOM: () => ['p', 0], parseDOM: [{ tag: 'p' }] },
    title: { content: 'text*', toDOM: () => ['h1', 0] },
    list: { content: 'finding+', toDOM: () => ['ol', 0], parseDOM: [{ tag: 'ol' }] },
    finding: {
      content: 'line tile* list?',
      attrs: { id: { default: null } },
      defining: true,
      toDOM: ({ attrs }) => ['li', { 'data-id': attrs.id }, 0],
      parseDOM: [{ tag: 'li', getAttrs: read('id') }],
    },
    // It only names its file: the end of an upload is then no edit, which could be undone.
    tile: {
      atom: true,
      attrs: { key: {} },
      toDOM: ({ attrs }) => ['figure', { 'data-key': attrs.key }],
      parseDOM: [{ tag: 'figure[data-key]', getAttrs: read('key') }],
    },
  },
  marks: {
    // An element of the message markup, which findings bring along from a chat.
    element: {
      attrs: { tag: {}, attributes: { default: '' } },
      excludes: '',
      inclusive: false,
      toDOM: ({ attrs }) => ['span', { 'data-tag': attrs.tag, 'data-attributes': attrs.attributes }, 0],
      parseDOM: [{ tag: 'span[data-tag]', getAttrs: ({ dataset }) => ({ ...dataset }) }],
    },
  },
});

export const { doc, title, list, finding, line, tile } = schema.nodes;
