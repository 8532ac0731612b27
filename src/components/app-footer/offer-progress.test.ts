import { updateProgress, getFilledPercentage } from './offer-progress';

const OFFERS = [500, 1000];
const update = (before: Parameters<typeof updateProgress>[0], total: number, offers = OFFERS) =>
  updateProgress(before, {
    total,
    reached: offers.findLast((threshold) => threshold <= total) ?? null,
    nearest: offers.find((threshold) => threshold > total) ?? null,
    final: 1000,
  });

it('announces an offer when the cart total reaches it, but not when the total drops', () => {
  const start = update(null, 300);
  expect(start).toEqual({ nearest: 500, isUnlocked: false, isNewlyUnlocked: false });
  expect(update(start, 400)).toBe(start);
  const first = update(start, 600);
  expect(first).toMatchObject({ nearest: 1000, isUnlocked: true, isNewlyUnlocked: true });
  expect(update(first, 300)).toMatchObject({ nearest: 500, isUnlocked: false, isNewlyUnlocked: false });
  const last = update(first, 1000);
  expect(last).toMatchObject({ nearest: null, isUnlocked: true, isNewlyUnlocked: true });
  expect(update(last, 800)).toMatchObject({ nearest: 1000, isUnlocked: false });
});

it('does not celebrate offers that were unlocked before the screen opened', () => {
  expect(update(null, 1200)).toMatchObject({ isUnlocked: true, isNewlyUnlocked: false });
  expect(update(null, 600)).toMatchObject({ isUnlocked: false });
});

it('does not celebrate when the next offer disappears because a membership plan was added to the cart', () => {
  expect(update(update(null, 300), 600, [1000])).toMatchObject({ nearest: 1000, isUnlocked: false, isNewlyUnlocked: false });
});

it('fills the progress bar from the previous offer to the next one', () => {
  const discount = { threshold: 1000, previous_offer: { threshold: 500 } };
  const filled = [300, 600, 1200].map((total) => getFilledPercentage(discount, total));
  expect(filled).toEqual([0, 20, 100]);
});
