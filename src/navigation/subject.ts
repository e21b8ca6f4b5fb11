/** What a case or pack screen is about: no other screen of its route is the same. Editing a case is something else. */
export const subjectOf = (params: object = {}) => {
  const { itemIsrlStr, packIsrlStr, overrideNonDraftSummaryViewDefault } = params as Record<string, unknown>;
  return [itemIsrlStr ?? packIsrlStr, overrideNonDraftSummaryViewDefault].join();
};
