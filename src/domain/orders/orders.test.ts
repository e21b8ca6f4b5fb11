import { Order } from '@/models/order';
import { orderActions } from './actions';
import { orderSelectors } from './selectors';
import { INITIAL_STATE, orderReducer } from './slice';

test('an order is found by its id and, until another takes its place, by its case', () => {
  const first = Order.fromJS({ id: 17 });
  const second = Order.fromJS({ id: 18 });
  let ORDER = orderReducer(undefined, orderActions.setOrderAction('CASE', first));
  expect(orderSelectors.orderFromContextIsrl({ ORDER }, { contextIsrl: 'CASE' })).toBe(first);
  ORDER = orderReducer(ORDER, orderActions.setOrderAction('CASE', second));
  expect(orderSelectors.orderFromContextIsrl({ ORDER }, { itemIsrl: 'CASE' })).toBe(second);
  expect(orderSelectors.orderFromId({ ORDER }, { id: 17 })).toBe(first);
  expect(orderReducer(ORDER, orderActions.setOrderAction(undefined, Order.fromJS({})))).toBe(ORDER);
});

test('only new prices change the state, and never those of one case', () => {
  const price = (Q: number) => orderActions.setOrderPricing({ orderPricing: { finalPricing: { Q } } });
  const priced = orderReducer(INITIAL_STATE, price(2));
  expect(orderReducer(priced, price(2))).toBe(priced);
  expect(orderReducer(priced, price(3)).genericOrderPricing).toEqual({ finalPricing: { Q: 3 } });
  const ofCase = orderActions.setOrderPricing({ orderPricing: {}, contextIsrl: 'CASE' });
  expect(orderReducer(priced, ofCase)).toBe(priced);
});
