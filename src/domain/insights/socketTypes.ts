/**
 * Builds the event names of the insight service as maps from a constant to a string. `events`
 * lowercases each name behind a common prefix, so `JOIN_INSIGHT` becomes
 * `insight/v1/join_insight`, and adds two irregular names after the spread, where they win over a
 * generated entry of the same key. Both the request and the response map therefore hold those two.
 * A name given to both lists, such as `GET_RATING`, has the same string in each, so the string
 * alone does not tell a request from its response.
 */
const events = <Name extends string>(...names: Name[]) => ({
  ...(Object.fromEntries(names.map((name) => [name, `insight/v1/${name.toLowerCase()}`])) as Record<
    Name,
    string
  >),
  GET_COLLECTIVE: 'insight/v1/get_collective/question',
  GET_SOLVE_IMPACT_POTENTIALS: 'insight/v1/get_impact_potentials/solve',
});

/**
 * The events of the insight service. The app joins and leaves rooms and hears of new collectives and syntheses;
 * all else it asks by HTTP, and keeps the status of such a request under the name of its event.
 */
export const insightSocketTypes = {
  REQUEST_TYPES: events(
    'JOIN_INSIGHT',
    'LEAVE_INSIGHT',
    'GET_CONTEXT_INSIGHT',
    'GET_CREATOR_CONTEXT_INSIGHT',
    'GET_OR_CREATE_CONTEXT_INSIGHT',
    'UPDATE_CONTEXT_INSIGHT',
    'UPDATE_QUESTION_INSIGHTS',
    'CREATE_INSIGHT',
    'UPDATE_INSIGHT',
    'CREATE_INSIGHT_ELEMENTS',
    'UPDATE_INSIGHT_ELEMENTS',
    'CREATE_QUESTION',
    'UPDATE_QUESTION',
    'CREATE_RATIONALES',
    'UPDATE_RATIONALES',
    'CREATE_TEACHING_POINTS',
    'UPDATE_TEACHING_POINTS',
    'CREATE_QUESTION_SOLUTION',
    'CREATE_QUESTION_AND_QUESTION_INSIGHT',
    'GET_OR_CREATE_IMPACT',
    'GET_RATING',
    'SUBMIT_RATING',
    'GET_QUESTION_SOLUTIONS',
    'FINALIZE_CONTEXT_INSIGHT',
  ),
  RESPONSE_TYPES: events(
    'JOINED_INSIGHT',
    'GET_CONTEXT_INSIGHT',
    'GET_CREATOR_CONTEXT_INSIGHT',
    'UPDATED_CONTEXT_INSIGHT',
    'UPDATED_QUESTION_INSIGHTS',
    'CREATED_DISPUTE',
    'CREATED_INSIGHT',
    'UPDATED_INSIGHT',
    'CREATED_INSIGHT_ELEMENTS',
    'UPDATED_INSIGHT_ELEMENTS',
    'CREATED_QUESTION',
    'UPDATED_QUESTION',
    'CREATED_RATIONALES',
    'GET_RATIONALES',
    'UPDATED_RATIONALES',
    'CREATED_QUESTION_AND_QUESTION_INSIGHT',
    'GET_OR_CREATE_IMPACT',
    'GET_RATING',
    'SUBMITTED_RATING',
    'GET_QUESTION_SOLUTIONS',
    'CREATED_QUESTION_SOLUTION',
    'CREATED_QUESTION_SYNTHESIS',
    'CREATED_QUESTION_SOLUTION_VOTE',
    'FINALIZED_CONTEXT_INSIGHT',
  ),
};

/**
 * Written out because these strings do not follow from their keys. The second equals
 * `GET_SOLVE_IMPACT_POTENTIALS` above, so the two constants name one event.
 */
const SCORE_EVENTS = {
  GET_OR_CREATE_SCORE_FOR_QUESTION_INSIGHT: 'insight/v1/get_or_create_impact/question_insight',
  GET_SOLVE_SCORE_POTENTIALS: 'insight/v1/get_impact_potentials/solve',
} as const;

/**
 * Both directions share one object, so a changed string changes for request and response alike.
 */
export const scoreSocketTypes = { REQUEST_TYPES: SCORE_EVENTS, RESPONSE_TYPES: SCORE_EVENTS };
