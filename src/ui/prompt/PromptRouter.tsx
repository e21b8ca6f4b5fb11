import {
  Children,
  cloneElement,
  createElement,
  isValidElement,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useState,
} from 'react';
import { CardView } from '@/ui/card/CardView';
import type { CardViewHandle } from '@/ui/card/cardProps';
import { useSyncedRef } from '@/ui/hooks/refs';
import { createPromptSwitching, NO_PROMPTS } from './promptSwitching';
import type { CardOptions, PromptDeclaration, PromptRouterHandle, PropOverrides } from './promptTypes';

/** Declares one card of a `PromptRouter`, as its direct child. Draws nothing itself. */
export const Prompt = <Props extends object>(_declaration: PromptDeclaration<Props>) => null;

/** What is not named here goes to every card. */
interface Props extends CardOptions {
  ref?: Ref<PromptRouterHandle>;
  defaultPrompt?: string | null;
  /** For owners that draw something by the current prompt: the handle makes nobody draw again. */
  onPromptChange?(prompt: string | undefined): void;
  children?: ReactNode;
}

const declarationsOf = (children: ReactNode) =>
  new Map(
    Children.toArray(children).flatMap((child) =>
      isValidElement<PromptDeclaration>(child) && child.props.name ? [[child.props.name, child.props]] : [],
    ),
  );

const contentOf = ({ comp, compProps }: PromptDeclaration, overrides?: PropOverrides) => {
  const props = { ...compProps, ...overrides };
  return isValidElement(comp) ? cloneElement(comp, props) : comp && createElement(comp, props);
};

/**
 * Shows one named card at a time. The cards of the history stay mounted, so that what was typed into one is
 * still there when it comes back.
 */
export const PromptRouter = ({
  ref,
  defaultPrompt,
  shouldShowOnMount = true,
  onPromptChange,
  children,
  ...forEveryCard
}: Props) => {
  const declarations = declarationsOf(children);
  const latest = useSyncedRef({ declarations, defaultPrompt, shouldShowOnMount, onPromptChange });
  const [{ history, current, overrides }, draw] = useState(NO_PROMPTS);
  const [cards] = useState(() => new Map<string, CardViewHandle | null>());
  const [{ handle, abandon }] = useState(() =>
    createPromptSwitching({
      declarationOf: (name) => latest.current.declarations.get(name),
      cardOf: (name) => cards.get(name) ?? undefined,
      settings: () => latest.current,
      draw,
    }),
  );

  useImperativeHandle(ref, () => handle, [handle]);
  useEffect(() => abandon, [abandon]);
  useEffect(() => {
    latest.current.onPromptChange?.(current);
  }, [current, latest]);

  // A name may stand in the history several times; it has one card.
  return [...new Set(history)].map((name) => {
    const declaration = declarations.get(name);
    if (!declaration?.comp) return null;
    const { onPositionChange, onHeightFinishedChanging, ...options } = {
      ...forEveryCard,
      ...declaration.cardOptions,
    };
    return (
      <CardView
        key={name}
        catchesFocus
        {...options}
        ref={(card) => void cards.set(name, card)}
        shouldShowOnMount={false}
        // Hidden cards rest at the bottom and say so at each change of the keyboard, as if they were pulled down.
        onPositionChange={(position, maxHeight) => {
          if (handle.curPrompt === name) onPositionChange?.(position, maxHeight);
        }}
        onHeightFinishedChanging={(height) => {
          if (handle.curPrompt === name) onHeightFinishedChanging?.(height);
        }}
      >
        {contentOf(declaration, overrides[name])}
      </CardView>
    );
  });
};
