import type { EditorState } from 'prosemirror-state';
import { Decoration, DecorationSet } from 'prosemirror-view';
import { NAMES, tell } from './app';
import { findingAt } from './commands';
import { findAll, findById } from './value';

const deleteButton = (id: string) => () => {
  const button = Object.assign(document.createElement('button'), { className: 'delete', textContent: '×' });
  button.ariaLabel = 'Delete finding';
  button.addEventListener('mousedown', (event) => event.preventDefault());
  button.addEventListener('click', () => tell(NAMES.OPEN_DELETE_FINDING_MODAL, { findingPath: { id } }));
  return button;
};

/** What is shown beside the note's own content: hints in empty lines, the spotlight, and the way to delete. */
export const decorate = ({ doc, selection }: EditorState, spotlightId: unknown, canDelete: boolean) => {
  const spotlight = findById(doc, spotlightId);
  const current = canDelete ? findingAt(selection.$from) : undefined;
  const empty = findAll(doc, (node) => node.isTextblock && node.content.size === 0);
  return DecorationSet.create(doc, [
    ...empty.map(({ node, at }) => Decoration.node(at, at + node.nodeSize, { class: 'empty' })),
    ...(spotlight
      ? [Decoration.node(spotlight.at, spotlight.at + spotlight.node.nodeSize, { class: 'spotlight' })]
      : []),
    ...(current
      ? [
          Decoration.widget(current.at + current.node.nodeSize - 1, deleteButton(current.node.attrs.id), {
            key: current.node.attrs.id,
            stopEvent: () => true,
          }),
        ]
      : []),
  ]);
};
