// From this width on, a list and what it opens fit side by side.
const wideWindow = window.matchMedia('(min-width: 1024px)');

const panesInAddress = new URLSearchParams(window.location.search).get('panes');
const asked = panesInAddress ?? process.env.EXPO_PUBLIC_PANES;

export const hasTwoPanes = () => (asked === '1' || asked === '2' ? asked === '2' : wideWindow.matches);

export const onPanesChange = (listener: () => void) => {
  wideWindow.addEventListener('change', listener);
  return () => wideWindow.removeEventListener('change', listener);
};
