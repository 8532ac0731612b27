import type { ProductModel } from '@/core/records/product';

import { HowToCookVideosModel } from './cooking-videos';

const products = [{ entity_id: '5', cooking_instruction: 'Fry it.<br/>\r\nTurn it.' }] as ProductModel[];

it.each<[string, ReturnType<typeof HowToCookVideosModel>[number], string]>([
  ['the cooking instructions of its product', { product_id: '5', description: 'Old' }, 'Fry it.<br>Turn it.'],
  [
    'its own description if it has a video',
    { product_id: '5', video_link: 'x', description: 'Watch</br>me\r\n<br />now\r\ntwice' },
    'Watch<br>me<br>now<br>twice',
  ],
  ['its own description if its product is unknown', { product_id: '6', description: 'Boil' }, 'Boil'],
  ['each line break only once', { product_id: '6', description: 'Wash\r\n<br>\r\nBoil' }, 'Wash<br>Boil'],
  ['an empty description if there is no text', { product_id: '6' }, ''],
])('a cooking entry contains %s', (_, entry, description) => {
  expect(HowToCookVideosModel({ videosData: [entry], products })).toEqual([{ ...entry, description }]);
});
