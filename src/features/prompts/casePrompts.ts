/** The cards that a case can show at the bottom of its screen. A host shows only those that it declares. */
export const CasePrompt = {
  ANSWER: 'ANSWER',
  BENEFIT: 'BENEFIT',
  CHAT: 'CHAT',
  CME: 'CME',
  CREDIT_CARD: 'CREDIT_CARD',
  ITEM_ORDER: 'ITEM_ORDER',
  GIFT: 'GIFT',
  NEXT: 'NEXT',
  PACK: 'PACK',
  REPORT: 'REPORT',
} as const;
export type CasePrompt = (typeof CasePrompt)[keyof typeof CasePrompt];
