/** Ends once a call that failed may be told: only a browser's page sees its calls fail as it goes. */
export const untilSureToStay = async () => {};
