import type { Price } from '../money';

/** A category as the app shows it. Its products come from categories of the catalogue, from a collection or from a fixed list. */
export type CategoryData = {
  id: string;
  label: string;
  photo: string;
  /** Each subcategory is a catalogue category, unless it has a `collection` or `cheapProductsOf`. */
  subcategories: {
    id: number;
    label: string;
    photo: string;
    /** A key of `collections` in `home-page.ts`. */
    collection?: string;
    /** Lists the products of another subcategory up to this price. */
    cheapProductsOf?: { subcategory: number; maxPrice: Price };
  }[];
  /** The IDs of the products at the top of the list. */
  pinned?: string[];
  /** The banner above the product list, and its link target. */
  banner?: { name: string; target?: Record<string, unknown> };
  /** Banners above the product list, in a slider. */
  sliderBanners?: string[];
  /** A fixed list of products, instead of `subcategories`. */
  products?: string[];
  /** A key of `collections` in `home-page.ts`, instead of `subcategories`. */
  collection?: string;
  expressOnly?: true;
};

export const categoryData: CategoryData[] = [
  {
    id: '4', label: 'Fish & Seafood', photo: 'salmon-fillet', pinned: ['1201'], banner: { name: 'clean-promise', target: { target_state: 'app.certificates' } },
    subcategories: [
      { id: 41, label: 'Sea fish', photo: 'mackerel-whole' },
      { id: 42, label: 'River fish', photo: 'trout-whole' },
      { id: 43, label: 'Prawns', photo: 'prawns-cooked' },
      { id: 44, label: 'Squid', photo: 'squid-rings' },
      { id: 49, label: 'New', photo: 'sea-bream-whole', collection: 'new_arrivals' },
    ],
  },
  {
    id: '5', label: 'Chicken', photo: 'chicken-drumsticks', banner: { name: 'chicken-week' },
    subcategories: [
      { id: 51, label: 'With bone', photo: 'chicken-curry-cut' },
      { id: 52, label: 'Boneless', photo: 'chicken-breast' },
    ],
  },
  {
    id: '6', label: 'Mutton & Beef', photo: 'beef-t-bone', sliderBanners: ['orvane-member'],
    subcategories: [
      { id: 61, label: 'Mutton', photo: 'goat-curry-cut' },
      { id: 62, label: 'Beef', photo: 'beef-cubes' },
    ],
  },
  { id: '8', label: 'Eggs', photo: 'eggs-basket', subcategories: [{ id: 81, label: 'Eggs', photo: 'brown-eggs' }] },
  {
    id: 'marinated', label: 'Marinated', photo: 'chicken-pan-fried',
    subcategories: [
      { id: 71, label: 'Chicken', photo: 'chicken-roast-whole' },
      { id: 73, label: 'Kebabs & sausages', photo: 'seekh-kebab' },
    ],
  },
  {
    id: '11', label: 'Ready Meals', photo: 'butter-chicken',
    subcategories: [
      { id: 74, label: 'All meals', photo: 'chicken-biryani' },
      { id: 745, label: 'Budget meals', photo: 'dal-rice', cheapProductsOf: { subcategory: 74, maxPrice: { IN: 250, AE: 15, OM: 1.5 } } },
    ],
  },
  { id: '10', label: 'Combos', photo: 'combo-seafood', subcategories: [{ id: 95, label: 'Combos', photo: 'combo-grill' }] },
  { id: '9', label: 'Spices & Oil', photo: 'spices', subcategories: [{ id: 91, label: 'Spices & oil', photo: 'chilli-powder' }] },
  { id: '12', label: 'Quick Bites', photo: 'chicken-curry-rice', subcategories: [], products: ['1608', '1610', '1611', '1612'], expressOnly: true },
  { id: '13', label: 'Grill Night', photo: 'beef-tomahawk', subcategories: [], collection: 'grill_night' },
  { id: 'corlanemarket', label: 'Corlane Market', photo: 'coffee', subcategories: [{ id: 98, label: 'Corlane Market', photo: 'almonds' }] },
];

/** The categories of KLV Daily. */
export const dailyCategoryData = [
  {
    id: 710, name: 'Dairy', photo: 'milk',
    subcategories: [{ id: 711, name: 'Milk & curd', photo: 'curd' }, { id: 712, name: 'Butter, cheese & ice cream', photo: 'cheese' }],
  },
  {
    id: 720, name: 'Bakery & Breakfast', photo: 'sourdough-loaf',
    subcategories: [{ id: 721, name: 'Bread', photo: 'bread-slices' }, { id: 722, name: 'Tea', photo: 'tea-milk' }],
  },
  {
    id: 730, name: 'Vegetables', photo: 'capsicum-mixed',
    subcategories: [{ id: 731, name: 'Everyday vegetables', photo: 'tomato' }, { id: 732, name: 'Herbs & roots', photo: 'mint' }],
  },
  { id: 740, name: 'Fruits', photo: 'orange', subcategories: [{ id: 741, name: 'Fruits', photo: 'apple' }] },
  { id: 750, name: 'Staples', photo: 'rice-raw', subcategories: [{ id: 751, name: 'Rice, flour & pulses', photo: 'toor-dal' }] },
];

const allSubcategories = categoryData.flatMap((category) => category.subcategories);

/** Returns the catalogue category that contains the products of a subcategory. */
export const catalogueCategoryOf = (id: string): string =>
  String(allSubcategories.find((each) => String(each.id) === id)?.cheapProductsOf?.subcategory ?? id);
