import type { EditorView } from 'prosemirror-view';
import { NAMES, tell } from './app';
import { findingAt } from './commands';

// It lies over the editor and not in it, where it would stand in the cursor's way.
const button = document.querySelector('button') as HTMLButtonElement;
button.addEventListener('mousedown', (event) => event.preventDefault());

/** Beside the finding with the cursor. */
export const placeDeleteButton = (view: EditorView, isOffered: boolean) => {
  const current = isOffered ? findingAt(view.state.selection.$from) : undefined;
  const element = current && view.nodeDOM(current.at);
  button.hidden = !element;
  if (!(element instanceof Element)) return;
  button.style.top = `${element.getBoundingClientRect().top + window.scrollY}px`;
  button.onclick = () => {
    tell(NAMES.OPEN_DELETE_FINDING_MODAL, { findingPath: { id: current?.node.attrs.id } });
    view.focus();
  };
};
