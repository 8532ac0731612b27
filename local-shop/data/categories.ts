/** A category of the app. Its `parts` are subcategories: a catalogue category, a `collection`, or cheap products of another part. */
export type CategoryData = {
  id: string;
  label: string;
  picture: string;
  parts: {
    id: number;
    label: string;
    picture: string;
    collection?: string;
    /** Lists the products of another part up to this price in rupees. */
    cheapOf?: { part: number; most: number };
  }[];
  pinned?: string[];
  /** The banner above the product list, and its link target. */
  banner?: { name: string; leadsTo?: Record<string, unknown> };
  /** Banners between the products. */
  between?: string[];
  /** A fixed list of products, instead of `parts`. */
  products?: string[];
  /** The key of a collection, instead of `parts`. */
  collection?: string;
  expressOnly?: true;
};

export const categoryData: CategoryData[] = [
  {
    id: '4', label: 'Fish & Seafood', picture: 'salmon-fillet', pinned: ['1201'], banner: { name: 'clean-promise', leadsTo: { target_state: 'app.certificates' } },
    parts: [
      { id: 41, label: 'Sea fish', picture: 'mackerel-whole' },
      { id: 42, label: 'River fish', picture: 'trout-whole' },
      { id: 43, label: 'Prawns', picture: 'prawns-cooked' },
      { id: 44, label: 'Squid', picture: 'squid-rings' },
      { id: 49, label: 'New', picture: 'sea-bream-whole', collection: 'new_arrivals' },
    ],
  },
  {
    id: '5', label: 'Chicken', picture: 'chicken-drumsticks', banner: { name: 'chicken-week' },
    parts: [
      { id: 51, label: 'With bone', picture: 'chicken-curry-cut' },
      { id: 52, label: 'Boneless', picture: 'chicken-breast' },
    ],
  },
  {
    id: '6', label: 'Mutton & Beef', picture: 'beef-t-bone', between: ['orvane-member'],
    parts: [
      { id: 61, label: 'Goat', picture: 'goat-curry-cut' },
      { id: 62, label: 'Beef', picture: 'beef-cubes' },
    ],
  },
  { id: '8', label: 'Eggs', picture: 'eggs-basket', parts: [{ id: 81, label: 'Eggs', picture: 'brown-eggs' }] },
  {
    id: 'marinated', label: 'Marinated', picture: 'chicken-pan-fried',
    parts: [
      { id: 71, label: 'Chicken', picture: 'chicken-roast-whole' },
      { id: 73, label: 'Kebabs & sausages', picture: 'seekh-kebab' },
    ],
  },
  {
    id: '11', label: 'Ready Meals', picture: 'butter-chicken',
    parts: [
      { id: 74, label: 'All meals', picture: 'chicken-biryani' },
      { id: 745, label: 'Small price', picture: 'dal-rice', cheapOf: { part: 74, most: 250 } },
    ],
  },
  { id: '10', label: 'Combos', picture: 'combo-seafood', parts: [{ id: 95, label: 'Combos', picture: 'combo-grill' }] },
  { id: '9', label: 'Spices & Oil', picture: 'spices', parts: [{ id: 91, label: 'Spices & oil', picture: 'chilli-powder' }] },
  { id: '12', label: 'Quick Bites', picture: 'chicken-curry-rice', parts: [], products: ['1608', '1610', '1611', '1612'], expressOnly: true },
  { id: '13', label: 'Grill Night', picture: 'beef-tomahawk', parts: [], collection: 'grill_night' },
  { id: 'corlanemarket', label: 'Corlane Market', picture: 'coffee', parts: [{ id: 98, label: 'Corlane Market', picture: 'almonds' }] },
];

/** The categories of the daily store. */
export const dailyCategoryData = [
  {
    id: 710, name: 'Dairy', picture: 'milk',
    parts: [{ id: 711, name: 'Milk & curd', picture: 'curd' }, { id: 712, name: 'Butter, cheese & ice cream', picture: 'cheese' }],
  },
  {
    id: 720, name: 'Bakery & Breakfast', picture: 'sourdough-loaf',
    parts: [{ id: 721, name: 'Bread', picture: 'bread-slices' }, { id: 722, name: 'Tea', picture: 'tea-milk' }],
  },
  {
    id: 730, name: 'Vegetables', picture: 'capsicum-mixed',
    parts: [{ id: 731, name: 'Everyday vegetables', picture: 'tomato' }, { id: 732, name: 'Herbs & roots', picture: 'mint' }],
  },
  { id: 740, name: 'Fruits', picture: 'orange', parts: [{ id: 741, name: 'Fruits', picture: 'apple' }] },
  { id: 750, name: 'Staples', picture: 'rice-raw', parts: [{ id: 751, name: 'Rice, flour & pulses', picture: 'toor-dal' }] },
];

const parts = categoryData.flatMap((category) => category.parts);

/** Returns the catalogue category that contains the products of a part. */
export const sourceOf = (id: string): string => String(parts.find((part) => String(part.id) === id)?.cheapOf?.part ?? id);
