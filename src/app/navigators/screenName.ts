/** "CaseRecommendationsModal" is "Case recommendations" to people. */
export const screenName = (route: string) => {
  const words = route
    .replace(/(Screen|Tab|Modal|Popup)+$/, '')
    .replace(/(?!^)([A-Z])/g, ' $1')
    .toLowerCase();
  return words.charAt(0).toUpperCase() + words.slice(1);
};
