/**
 * For comparing and searching: texts that people take for the same are the same in this form, whatever keyboard wrote
 * them. Capitals, accents, typographic signs and what cannot be seen make no difference; the number of blanks does.
 */
export const comparable = (text?: string | null) =>
  (text ?? '').toLowerCase().replace(/[^ -~]+/g, (signs) =>
    signs
      .replace(/[\u2018-\u201b\u02bb\u02bc\u00b4]/g, "'")
      .replace(/[\u201c-\u201f]/g, '"')
      .replace(/[\u2010-\u2015\u2212]/g, '-')
      .normalize('NFKD')
      .replace(/[\u0300-\u036f]|\p{Default_Ignorable_Code_Point}/gu, ''),
  );
