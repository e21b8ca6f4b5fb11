/** Cards that the profile can open with, by its route's parameter `prompt`. */
export const PROFILE_PROMPT_PURCHASE_IMPACT = 'PROFILE_PROMPT_PURCHASE_IMPACT';
