/** What every component must bear: more text than it was drawn for, and a word that fits no line. */
export const LONG_TITLE =
  'Persistent fever after travel, with a rash that spreads from the trunk to the limbs';
export const LONG_TEXT =
  'Two weeks after a visit to the coast the patient noticed the first spots. Pneumonoultramicroscopicsilicovolcanoconiosis was excluded, and so were the usual suspects. What would you do next?';
