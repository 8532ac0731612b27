import { generateOrderRatingPayload } from './order-rating';

const TICKED = ['Packing Issue', 'Delivery'];
const FLAGS = ['val[0]', 'val[1]', 'val[2]', 'val[3]', 'crates'];

test.each([
  { stars: 2, crates: null, sent: [0, 0, 1, 0, undefined] },
  { stars: 4, crates: false, sent: [0, 1, 0, undefined, 0] },
  { stars: 5, crates: true, sent: [0, 0, 0, undefined, 1] },
])('a rating of $stars stars sends only the reasons that are offered with it', ({ stars, crates, sent }) => {
  const payload = generateOrderRatingPayload({ orderId: '7001', rating: stars, comment: 'late', reasons: TICKED, crates });
  expect(FLAGS.map((flag) => payload[flag])).toEqual(sent);
  expect(payload).toMatchObject({ rating: stars, comment: 'late', order_id: '7001', source: 'app' });
});
