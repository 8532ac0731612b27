/** A category tile of the shop; `parts` are the catalogue's own categories, which products name. */
export type CategoryData = {
  id: string;
  label: string;
  picture: string;
  parts: { id: number; label: string; picture: string; collection?: string }[];
  pinned?: string[];
  banner?: string;
  /** A fixed list in place of categories. */
  products?: string[];
  expressOnly?: true;
};

export const categoryData: CategoryData[] = [
  {
    id: '4', label: 'Fish & Seafood', picture: '🐟', pinned: ['1201'], banner: 'fresh-catch',
    parts: [
      { id: 41, label: 'Sea fish', picture: '🐟' },
      { id: 42, label: 'River fish', picture: '🐠' },
      { id: 43, label: 'Prawns', picture: '🦐' },
      { id: 44, label: 'Crab & squid', picture: '🦀' },
      { id: 49, label: 'New', picture: '🆕', collection: 'new_arrivals' },
    ],
  },
  {
    id: '5', label: 'Chicken', picture: '🍗', banner: 'chicken-week',
    parts: [
      { id: 51, label: 'With bone', picture: '🍗' },
      { id: 52, label: 'Boneless', picture: '🍖' },
    ],
  },
  {
    id: '6', label: 'Mutton & Beef', picture: '🥩',
    parts: [
      { id: 61, label: 'Goat', picture: '🐐' },
      { id: 62, label: 'Lamb & buffalo', picture: '🐑' },
    ],
  },
  { id: '8', label: 'Eggs', picture: '🥚', parts: [{ id: 81, label: 'Eggs', picture: '🥚' }] },
  {
    id: 'marinated', label: 'Marinated', picture: '🌶️',
    parts: [
      { id: 71, label: 'Chicken', picture: '🍗' },
      { id: 72, label: 'Seafood', picture: '🍤' },
      { id: 73, label: 'Snacks & kits', picture: '🍢' },
    ],
  },
  { id: '10', label: 'Combos', picture: '🎁', parts: [{ id: 95, label: 'Combos', picture: '🎁' }] },
  { id: '9', label: 'Spices & Pickles', picture: '🫙', parts: [{ id: 91, label: 'Spices & pickles', picture: '🫙' }] },
  { id: '12', label: 'Quick bites', picture: '🌭', parts: [], products: ['1608', '1610', '1607', '1609'], expressOnly: true },
  { id: 'corlanemarket', label: 'Corlane Market', picture: '🏪', parts: [{ id: 98, label: 'Corlane Market', picture: '🏪' }] },
];

/** The daily-essentials store sorts its goods by itself. */
export const dailyCategoryData = [
  {
    id: 710, name: 'Dairy', picture: '🥛',
    parts: [{ id: 711, name: 'Milk', picture: '🥛' }, { id: 712, name: 'Curd, butter & cheese', picture: '🧈' }],
  },
  {
    id: 720, name: 'Bakery & Breakfast', picture: '🍞',
    parts: [{ id: 721, name: 'Bread & biscuits', picture: '🍞' }, { id: 722, name: 'Batter', picture: '🥣' }],
  },
  {
    id: 730, name: 'Vegetables', picture: '🥦',
    parts: [{ id: 731, name: 'Everyday vegetables', picture: '🍅' }, { id: 732, name: 'Herbs & roots', picture: '🧄' }],
  },
  { id: 740, name: 'Fruits', picture: '🍎', parts: [{ id: 741, name: 'Fruits', picture: '🍎' }] },
  { id: 750, name: 'Staples', picture: '🍚', parts: [{ id: 751, name: 'Rice, dal & salt', picture: '🍚' }] },
];
