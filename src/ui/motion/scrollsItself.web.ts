const hasRoom = (element: Element, direction: 'up' | 'down') => {
  const { scrollTop, scrollHeight, clientHeight } = element;
  return direction === 'down' ? scrollTop > 0 : scrollTop + clientHeight < scrollHeight - 1;
};

/** Whether a swipe scrolls what it began on. A browser scrolls without asking anybody. */
export const scrollsItself = (target: unknown, direction: 'up' | 'down') => {
  for (let element = target instanceof Element ? target : null; element; element = element.parentElement) {
    if (/auto|scroll/.test(getComputedStyle(element).overflowY) && hasRoom(element, direction)) return true;
  }
  return false;
};
