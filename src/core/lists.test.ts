import { moveToFront, removeDuplicatesBy, shuffleArray, sortArrayOfPrimitives, transformArrayToObject } from './lists';

test('sorts numbers by value and everything else as text', () => {
  expect(sortArrayOfPrimitives([10, 9, 1])).toEqual([1, 9, 10]);
  expect(sortArrayOfPrimitives(['10', '9', '1'])).toEqual(['1', '10', '9']);
  expect(sortArrayOfPrimitives([true, undefined, false])).toEqual([false, true, undefined]);
});

test('indexes objects by the preferred key if they have it, and keeps the last object for each key', () => {
  const array = [{ id: 1, original: '' }, { id: 2, original: 'x' }, { id: '1', original: null }, { id: {} }];
  expect(transformArrayToObject({ array, key: 'id', preferredKey: 'original' })).toEqual({ 1: array[2], x: array[1] });
});

test('moves, deduplicates and shuffles the items of a list', () => {
  const items = [{ id: 1 }, { id: 2 }, { id: 3 }, { id: 2 }];
  expect(moveToFront(items, 2, 'id').map((item) => item.id)).toEqual([2, 1, 3, 2]);
  expect(moveToFront(items, 9, 'id')).toEqual(items);
  expect(removeDuplicatesBy(items, 'id')).toEqual(items.slice(0, 3));
  expect(shuffleArray([1, 2, 3, 4]).sort()).toEqual([1, 2, 3, 4]);
  const orders = Array.from({ length: 50 }, () => shuffleArray([1, 2, 3, 4]).join(''));
  expect(new Set(orders).size).toBeGreaterThan(1);
});
