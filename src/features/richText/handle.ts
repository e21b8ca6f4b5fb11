import type { TextSelection } from '@/base/textDiff';
import type { CvnMarkup } from '@/models/markup/tags';

interface Newest<Value> {
  readonly current: Value;
}

/** A field with formatting and mentions. Its values are always the newest, also before they are drawn. */
export interface RichTextInputHandle {
  focus(): void;
  blur(): void;
  isFocused(): boolean;
  clear(): void;
  /** The plaintext; of a finding, the markup text. */
  getValue(): string | null | undefined;
  setNativeProps(props: object): void;
  /** In message markup. */
  readonly message: string;
  readonly plaintext: string;
  readonly markupMetadata: CvnMarkup[];
  readonly messageRef: Newest<string>;
  readonly plaintextRef: Newest<string>;
  readonly markupMetadataRef: Newest<CvnMarkup[]>;
  readonly selection: TextSelection | undefined;
  /** The tags that what is typed next will get. */
  readonly activeRichTextXmlTags: string[];
  setPlaintextAndMarkupMetadata(plaintext?: string | null, markupMetadata?: CvnMarkup[]): void;
  /** Changes only what is held, not the field. */
  setSelection(selection: TextSelection): void;
  /** Puts the cursor at the selection's end. */
  setManualSelectionOverride(selection: TextSelection): void;
  setActiveRichTextXmlTags(tags: string[]): void;
}

/** Whatever shows the formatting at the cursor. */
export interface RichTextToolbar {
  setActiveRichTextXmlTags(tags: string[]): void;
}

type Readings = 'selection' | 'activeRichTextXmlTags' | 'message' | 'plaintext' | 'markupMetadata';
type Operations = Omit<RichTextInputHandle, Readings | `${string}Ref`>;

/** A handle whose values are looked up when they are asked for. */
export const createRichTextHandle = (
  operations: Operations,
  read: () => Pick<RichTextInputHandle, Readings>,
): RichTextInputHandle => {
  const refTo = <Name extends Readings>(name: Name) => ({
    get current() {
      return read()[name];
    },
  });
  return {
    ...operations,
    messageRef: refTo('message'),
    plaintextRef: refTo('plaintext'),
    markupMetadataRef: refTo('markupMetadata'),
    get message() {
      return read().message;
    },
    get plaintext() {
      return read().plaintext;
    },
    get markupMetadata() {
      return read().markupMetadata;
    },
    get selection() {
      return read().selection;
    },
    get activeRichTextXmlTags() {
      return read().activeRichTextXmlTags;
    },
  };
};
