/*
 * Holds the product catalogue as plain typed data. The products are kept in one array per
 * department, and `productData` joins these into the single list that is exported. A product is
 * sold by weight, by the pack or through its `cuts`, and the optional fields show which of these
 * applies. Combos, and the lists in `home-page.ts`, refer to products by ID. Those references are
 * plain strings that the compiler doesn't check, so an ID can't be changed or removed here alone.
 */
import type { Price } from '../money';

/**
 * A product. Prices are per kilogram or per pack. Rupee prices by weight are even numbers, so that half a kilogram has a
 * round price. An ID that starts with "klvd-" belongs to KLV Daily.
 */
export type ProductData = {
  /**
   * Must be unique across all arrays and also among the cuts, because references carry nothing but
   * the ID. Search for an ID before changing it: 1341, for example, is used by two collections, a
   * banner and the combo 1704. It is a string because of IDs such as "klvd-501", so compare it
   * with '1341' and not with the number.
   */
  id: string;
  /**
   * Banners in `home-page.ts` link to some products with a `url_key` that matches the name in
   * lower case with hyphens: 'prawns-medium-peeled' goes with "Prawns - Medium, Peeled", and
   * 'keema-matar' with "Keema Matar". When you rename such a product, check these keys as well.
   * The name of a cut is not unique, as 1203, 1402 and 1502 are all called "Curry Cut", so it
   * needs the name of its product beside it.
   */
  name: string;
  /** Another name, which the product card shows below `name`. */
  alias?: string;
  /**
   * The name in Devanagari script. Many products have none, and it doesn't depend on `alias`: 1401
   * has only this one, 1216 has only an alias, and 1201 has both. Cuts have no such field.
   */
  hindi?: string;
  /**
   * One string and not an array. A bar with a space on both sides separates the labels, so 'Fresh
   * | Cleaned' holds two. A comma doesn't separate them: '12 hen eggs, 6 quail eggs' is a single
   * label.
   */
  tags?: string;
  /**
   * A number here, but the label rules in `home-page.ts` write categories as strings, such as
   * '43'. A strict comparison of the two is false until one side is converted. The value also
   * decides which label a product gets: moving a product into category 43 puts it under the
   * "Cashback" rule, and categories 61 and 62 belong to the rule about Kelcoins.
   */
  category: number;
  /** The name of a file in `pictures/products/`. */
  photo: string;
  /**
   * The price before any discount, either as one number or as separate amounts for IN, AE and OM.
   * Where the lower prices are present, `salePrice` is below `price`, and `memberPrice` is below
   * both. The price of a combo is the sum of the full prices of its parts: for 1701 that is 340 +
   * 260 + 180 = 780. When the price of a part changes, the combo has to be changed by hand, or its
   * discount will be wrong.
   */
  price: Price;
  /** Price after the discount. */
  salePrice?: Price;
  /** Price for members, after their cashback. */
  memberPrice?: Price;
  /** The size of a pack. Without it, the product is sold by weight, from half a kilogram. */
  pack?: string;
  /** Gross weight in kilograms for one kilogram of the cleaned product. */
  grossWeight?: number;
  /** The cuts, each a product of its own. A product with cuts is not sold itself. */
  cuts?: CutData[];
  /** IDs of the products in the combo. */
  combo?: string[];
  /**
   * The type allows only `true`, so leave the field out for other products instead of writing
   * `false`. A missing field doesn't prove that a product contains meat: the eggs don't have it
   * either.
   */
  veg?: true;
  /**
   * Independent of the collection `new_arrivals` in `home-page.ts`, which is a list of its own.
   * Its six products all have this flag, but 1804, klvd-508 and klvd-547 have the flag without
   * being in the list. To retire a new product, update both places.
   */
  isNew?: true;
  /**
   * The data uses 1 to 3, though the type accepts any number. Only dishes in `ready` have a level.
   * A missing level means that none is given, as for the sausages 1608, so don't treat it as zero
   * without thought.
   */
  spiceLevel?: number;
  /** The part of the discount that the app highlights as an extra discount. */
  extraDiscount?: Price;
  /**
   * Limits the stores that have the product. 'main-only': the main store. 'express-only': express stores, and mini factories
   * with immediate delivery. 'not-express': the main store and mini factories.
   */
  stock?: 'main-only' | 'express-only' | 'not-express' | 'sold-out';
  /** True for a product of Corlane Market. */
  market?: true;
  /**
   * Present for only a few products, so code that shows it must cope with `undefined`. Cuts have
   * no description of their own, only the product above them does.
   */
  description?: string;
  /**
   * Doesn't depend on `description`: 1601 and 1602 have cooking instructions but no description.
   * Check the two fields separately.
   */
  cooking?: string;
  /** The YouTube ID of a cooking video. */
  video?: string;
};

/**
 * A cut has its own ID, price and photo, but no category, tags or pack, which exist only on the
 * product that contains it. Cuts are sold by weight, so `grossWeight` is required here: half a
 * kilogram of the cut 1202 needs 0.5 × 1.25 = 0.625 kg before cleaning. A cut can be sold out on
 * its own, but the other stock limits can't be set for it. `memberPrice` may be missing even if
 * there is a `salePrice`, as for 1403.
 */
export type CutData = { id: string; name: string; photo: string; price: Price; salePrice?: Price; memberPrice?: Price; grossWeight: number; stock?: 'sold-out' };

/**
 * Entries without cuts have either a `pack` or a `grossWeight`, and this decides how to read the
 * price. 1218 is sold by weight at 820 per kilogram, so half a kilogram costs 410 and weighs 0.725
 * kg before cleaning. 1219 costs 260 for its pack of 500g, which is not a price per kilogram. The
 * prices and the photo of 1201 repeat those of its first cut, 1202, so change them together.
 * Sold-out products such as 1222 stay in the list and are marked by `stock`.
 */
const fish: ProductData[] = [
  {
    id: '1201', name: 'Seer Fish', alias: 'Neymeen', hindi: 'सुरमई', tags: 'Fresh | Cleaned', category: 41, photo: 'seer-fish-steaks', price: 1100, salePrice: 990, memberPrice: 940,
    description: 'Line-caught, with firm white flesh and few bones.', cooking: 'Marinate for 20 minutes, then fry for 4 minutes on each side.',
    cuts: [
      { id: '1202', name: 'Steaks', photo: 'seer-fish-steaks', price: 1100, salePrice: 990, memberPrice: 940, grossWeight: 1.25 },
      { id: '1203', name: 'Curry Cut', photo: 'seer-fish-curry-cut', price: 1040, salePrice: 940, memberPrice: 890, grossWeight: 1.3 },
    ],
  },
  { id: '1210', name: 'Sea Bream - Whole, Cleaned', tags: 'Fresh | Sea fish', category: 41, photo: 'sea-bream-whole', price: 860, salePrice: 790, memberPrice: 750, grossWeight: 1.35, isNew: true,
    description: 'Delicate and slightly sweet. One fish fits into a frying pan.', cooking: 'Score both sides, rub the fish with masala, and fry it over a low heat.' },
  { id: '1215', name: 'Indian Mackerel - Whole', alias: 'Ayala', hindi: 'बांगड़ा', tags: 'Fresh | Wild caught', category: 41, photo: 'mackerel-whole', price: 420, salePrice: 370, grossWeight: 1.4,
    description: 'Rich in omega-3. Best cooked on the day of delivery.', cooking: 'Cut three slits into each side, fill them with masala, and fry for 5 minutes on each side.' },
  { id: '1216', name: 'Sardine - Whole', alias: 'Mathi', tags: 'Fresh | Wild caught', category: 41, photo: 'sardine-whole', price: 280, salePrice: 250, grossWeight: 1.5 },
  { id: '1217', name: 'Skipjack Tuna - Whole', alias: 'Choora', tags: 'Fresh | Wild caught', category: 41, photo: 'tuna-skipjack-whole', price: 520, salePrice: 460, memberPrice: 440, grossWeight: 1.4 },
  { id: '1218', name: 'Grey Snapper - Whole', alias: 'Chempalli', tags: 'Fresh | Wild caught', category: 41, photo: 'snapper-whole', price: 820, grossWeight: 1.45 },
  { id: '1219', name: 'Mackerel - Headless, Cleaned', alias: 'Ayala', tags: 'Fresh | Ready to cook', category: 41, photo: 'fish-cleaned', price: 260, salePrice: 235, pack: '500g' },
  { id: '1220', name: 'Red Mullet - Whole', tags: 'Fresh | Wild caught', category: 41, photo: 'red-mullet-on-ice', price: 540, pack: '500g', stock: 'main-only' },
  { id: '1221', name: 'Atlantic Salmon - Fillet', tags: 'Chilled | Imported', category: 41, photo: 'salmon-fillet', price: { IN: 749, AE: 32.9, OM: 3.3 }, salePrice: { IN: 649, AE: 27.9, OM: 2.8 }, memberPrice: { IN: 619, AE: 26.5, OM: 2.6 }, pack: '200g',
    description: 'With skin, without pin bones.', cooking: 'Fry for 6 minutes with the skin down, then for 1 minute on the other side.' },
  { id: '1222', name: 'Atlantic Salmon - Whole', tags: 'Chilled | Imported', category: 41, photo: 'salmon-whole', price: 1900, grossWeight: 1.3, stock: 'sold-out' },

  { id: '1230', name: 'Common Carp - Whole', tags: 'Fresh | River fish', category: 42, photo: 'carp-whole', price: 320, salePrice: 290, grossWeight: 1.35 },
  { id: '1235', name: 'Rainbow Trout - Whole', tags: 'Fresh | Farmed in spring water', category: 42, photo: 'trout-whole', price: 780, salePrice: 720, memberPrice: 690, grossWeight: 1.3 },
  { id: '1236', name: 'Basa - Fillet', tags: 'Chilled | Boneless', category: 42, photo: 'basa-fillet', price: 340, salePrice: 289, memberPrice: 269, pack: '450g' },

  { id: '1340', name: 'Prawns - Medium, Peeled', alias: 'Chemmeen', hindi: 'झींगा', tags: 'Fresh | Deveined', category: 43, photo: 'prawn-peeled', price: 420, salePrice: 349, memberPrice: 329, pack: '250g',
    description: 'Peeled and deveined. 20 to 25 pieces.', cooking: 'Fry in a hot pan for 2 minutes on each side.', video: 'aqz-KE-bpKQ' },
  { id: '1341', name: 'Tiger Prawns - Large', alias: 'Kara Chemmeen', tags: 'Fresh | With shell', category: 43, photo: 'prawn-tiger-raw', price: 640, salePrice: 579, memberPrice: 549, pack: '500g' },
  { id: '1342', name: 'Prawns - Cooked, With Shell', tags: 'Ready to eat', category: 43, photo: 'prawns-cooked', price: 490, memberPrice: 459, pack: '300g', isNew: true },

  { id: '1355', name: 'Squid - Rings', alias: 'Koonthal', tags: 'Fresh | Cleaned', category: 44, photo: 'squid-rings', price: 310, salePrice: 279, pack: '250g' },
  { id: '1357', name: 'Squid - Whole', alias: 'Koonthal', tags: 'Fresh | Wild caught', category: 44, photo: 'squid-whole', price: 480, salePrice: 440, grossWeight: 1.3, stock: 'sold-out' },
];

/**
 * Also holds the eggs, in category 81, which are sold by the piece count in `pack`. 1401 repeats
 * the prices and the photo of its first cut, 1402, in all three countries. The boneless cut 1403
 * loses the most in cleaning: half a kilogram of it needs 0.9 kg gross. 1430 appears in the best
 * sellers, in the express slider and in the breakfast list of KLV Daily, although its ID has no
 * "klvd-" prefix.
 */
const poultry: ProductData[] = [
  {
    id: '1401', name: 'Skinless Chicken', hindi: 'चिकन', tags: 'Fresh | Antibiotic-free', category: 51, photo: 'chicken-curry-cut', price: { IN: 290, AE: 21.9, OM: 2.2 }, salePrice: { IN: 240, AE: 18.9, OM: 1.9 }, memberPrice: { IN: 226, AE: 17.9, OM: 1.8 },
    description: 'Tender chicken, cut after you order.', cooking: 'Simmer in the gravy for 25 minutes.', video: 'aqz-KE-bpKQ',
    cuts: [
      { id: '1402', name: 'Curry Cut', photo: 'chicken-curry-cut', price: { IN: 290, AE: 21.9, OM: 2.2 }, salePrice: { IN: 240, AE: 18.9, OM: 1.9 }, memberPrice: { IN: 226, AE: 17.9, OM: 1.8 }, grossWeight: 1.35 },
      { id: '1403', name: 'Boneless Cubes', photo: 'chicken-boneless', price: { IN: 460, AE: 34.9, OM: 3.5 }, salePrice: { IN: 410, AE: 29.9, OM: 3 }, grossWeight: 1.8 },
    ],
  },
  { id: '1410', name: 'Chicken Breast - Boneless', tags: 'Fresh | High protein', category: 52, photo: 'chicken-breast', price: 310, salePrice: 265, memberPrice: 249, pack: '450g',
    description: 'Lean and tender. 3 to 4 pieces.', cooking: 'Flatten the pieces, fry them for 4 minutes on each side, and let them rest for 3 minutes.' },
  { id: '1412', name: 'Chicken Mince', hindi: 'चिकन कीमा', tags: 'Fresh | Lean', category: 52, photo: 'chicken-mince', price: 290, salePrice: 259, pack: '450g' },
  { id: '1413', name: 'Chicken Drumsticks', tags: 'Fresh | 5 pieces', category: 51, photo: 'chicken-drumsticks', price: 260, salePrice: 219, memberPrice: 205, pack: '550g' },
  { id: '1414', name: 'Chicken Wings', tags: 'Fresh | With skin', category: 51, photo: 'chicken-wings', price: 180, salePrice: 155, pack: '500g' },

  { id: '1430', name: 'White Eggs', tags: 'Farm fresh', category: 81, photo: 'white-eggs', price: { IN: 96, AE: 9.9, OM: 1 }, salePrice: { IN: 84, AE: 8.9, OM: 0.9 }, pack: '12 pieces' },
  { id: '1431', name: 'Brown Eggs', tags: 'Free range', category: 81, photo: 'brown-eggs', price: { IN: 132, AE: 12.9, OM: 1.3 }, salePrice: { IN: 119, AE: 11.5, OM: 1.2 }, memberPrice: { IN: 112, AE: 10.9, OM: 1.1 }, pack: '12 pieces' },
  { id: '1432', name: 'Hen and Quail Eggs', tags: '12 hen eggs, 6 quail eggs', category: 81, photo: 'eggs-basket', price: { IN: 165, AE: 14.9, OM: 1.5 }, pack: '18 pieces', isNew: true },
  { id: '1433', name: 'Quail Eggs', alias: 'Kaada Mutta', tags: 'Farm fresh', category: 81, photo: 'quail-eggs', price: 75, pack: '12 pieces', stock: 'main-only' },
];

/**
 * 1501 repeats the prices and the photo of its first cut, 1502. 1510 is in category 61 but is
 * excluded by ID from the label rule for that category, so a new ID would bring the label back.
 * Pack prices cover the whole pack: 1520 costs 3490 for 1.6kg, about 2181 per kilogram. 1522 is
 * sold by weight, so half a kilogram costs 220 at the sale price and weighs 0.575 kg before
 * cleaning.
 */
const redMeat: ProductData[] = [
  {
    id: '1501', name: 'Mutton', alias: 'Goat', hindi: 'मटन', tags: 'Fresh | Tender', category: 61, photo: 'goat-curry-cut', price: 890, salePrice: 820, memberPrice: 780,
    description: 'Shoulder and leg of young goat.', cooking: 'Pressure-cook for 20 minutes, then simmer in the gravy.',
    cuts: [
      { id: '1502', name: 'Curry Cut', photo: 'goat-curry-cut', price: 890, salePrice: 820, memberPrice: 780, grossWeight: 1.05 },
      { id: '1503', name: 'Boneless', photo: 'goat-boneless', price: 1190, salePrice: 1090, memberPrice: 1040, grossWeight: 1.4 },
    ],
  },
  { id: '1510', name: 'Mutton Mince', alias: 'Mutton Keema', hindi: 'मटन कीमा', tags: 'Fresh | Finely minced', category: 61, photo: 'goat-mince', price: 560, salePrice: 519, memberPrice: 495, pack: '450g', stock: 'not-express' },
  { id: '1520', name: 'Beef Tomahawk Steaks', tags: 'Chilled | 2 pieces', category: 62, photo: 'beef-tomahawk', price: 3490, salePrice: 3190, pack: '1.6kg' },
  { id: '1521', name: 'Beef T-Bone Steak', tags: 'Chilled | For the grill', category: 62, photo: 'beef-t-bone', price: 890, salePrice: 820, memberPrice: 780, pack: '400g', isNew: true },
  { id: '1522', name: 'Beef - Boneless Cubes', tags: 'Fresh | For stews and curries', category: 62, photo: 'beef-cubes', price: 480, salePrice: 440, grossWeight: 1.15 },
];

/**
 * Dishes, and in category 91 also spices and olive oil. Everything here is sold by the pack, so no
 * entry has a gross weight or cuts. The extra discount of 1601 is already contained in its sale
 * price: in IN the customer saves 620 - 549 = 71, and 10 of that is highlighted. Subtracting it
 * again would give a price that is too low.
 */
const ready: ProductData[] = [
  { id: '1601', name: 'Whole Chicken - Roasted', tags: 'With herbs and butter | Serves 4', category: 71, photo: 'chicken-roast-whole', price: 620, salePrice: 549, memberPrice: 519, pack: '1.1kg', spiceLevel: 1, extraDiscount: { IN: 10, AE: 1, OM: 0.1 }, cooking: 'Heat in the oven for 20 minutes at 180 °C.' },
  { id: '1602', name: 'Pepper Chicken', tags: 'Marinated | Ready to cook', category: 71, photo: 'chicken-pan-fried', price: 340, salePrice: 299, pack: '400g', spiceLevel: 2, cooking: 'Fry in a hot pan for 5 minutes on each side.' },
  { id: '1606', name: 'Mutton Seekh Kebab', tags: 'Ready to cook | 5 pieces', category: 73, photo: 'seekh-kebab', price: 390, salePrice: 349, pack: '300g', spiceLevel: 2 },
  { id: '1608', name: 'Chicken Sausages', tags: 'Smoked | 5 pieces', category: 73, photo: 'sausages', price: 230, salePrice: 199, pack: '250g', stock: 'express-only' },

  { id: '1610', name: 'Chicken Tikka Masala with Rice', tags: 'Heat and eat | Serves 1', category: 74, photo: 'chicken-curry-rice', price: 260, salePrice: 229, pack: '400g', spiceLevel: 2, stock: 'express-only' },
  { id: '1611', name: 'Chicken Biryani', tags: 'Heat and eat | Serves 2', category: 74, photo: 'chicken-biryani', price: 360, salePrice: 319, memberPrice: 299, pack: '750g', spiceLevel: 3, isNew: true },
  { id: '1612', name: 'Butter Chicken', hindi: 'बटर चिकन', tags: 'Heat and eat | Serves 2', category: 74, photo: 'butter-chicken', price: 320, salePrice: 289, memberPrice: 275, pack: '400g', spiceLevel: 1 },
  { id: '1613', name: 'Country Chicken Curry', tags: 'Heat and eat | Serves 2', category: 74, photo: 'chicken-curry', price: 340, pack: '400g', spiceLevel: 3 },
  { id: '1614', name: 'Chicken Mandi', tags: 'Heat and eat | Serves 1', category: 74, photo: 'chicken-rice', price: 290, salePrice: 259, pack: '450g', spiceLevel: 2 },
  { id: '1615', name: 'Keema Matar', alias: 'Mutton Mince with Peas', hindi: 'कीमा मटर', tags: 'Heat and eat | Serves 2', category: 74, photo: 'keema-peas', price: 330, pack: '350g', spiceLevel: 2 },
  { id: '1616', name: 'Chickpea Curry with Rice', tags: 'Heat and eat | Serves 1', category: 74, photo: 'chickpea-curry', price: 190, salePrice: 169, pack: '400g', spiceLevel: 2, veg: true },
  { id: '1617', name: 'Rajma Chawal', alias: 'Kidney Beans with Rice', hindi: 'राजमा चावल', tags: 'Heat and eat | Serves 1', category: 74, photo: 'rajma-rice', price: 180, pack: '400g', spiceLevel: 1, veg: true },
  { id: '1618', name: 'Dal Chawal', alias: 'Yellow Dal with Rice', hindi: 'दाल चावल', tags: 'Heat and eat | Serves 1', category: 74, photo: 'dal-rice', price: 170, salePrice: 149, pack: '400g', spiceLevel: 1, veg: true },

  { id: '1620', name: 'Kashmiri Chilli Powder', tags: 'Mild | Deep red', category: 91, photo: 'chilli-powder', price: 90, salePrice: 79, pack: '100g', veg: true },
  { id: '1621', name: 'Whole Spices for Curry', tags: '9 spices | Roast and grind', category: 91, photo: 'spices', price: 180, salePrice: 159, pack: '150g', veg: true },
  { id: '1622', name: 'Tellicherry Black Pepper', tags: 'Whole | Sun-dried', category: 91, photo: 'black-pepper', price: 150, pack: '100g', veg: true },
  { id: '1623', name: 'Extra Virgin Olive Oil', tags: 'Cold pressed', category: 91, photo: 'olive-oil', price: 690, salePrice: 629, pack: '500ml', veg: true },
];

/** Combos of several products, which cost less together than separately. The image of a combo shows its products. */
const combos: ProductData[] = [
  { id: '1701', name: 'Fish Curry Combo', tags: 'Serves 4', category: 95, photo: 'combo-fish-curry', price: 780, salePrice: 629, memberPrice: 599, pack: '1.1kg', combo: ['1236', '1219', '1621'] },
  { id: '1702', name: 'Chicken Combo', tags: 'Serves 6', category: 95, photo: 'combo-chicken-feast', price: 750, salePrice: 589, memberPrice: 559, pack: '1.5kg', combo: ['1413', '1414', '1410'] },
  { id: '1703', name: 'Breakfast Combo', tags: 'Serves 4', category: 95, photo: 'combo-breakfast', price: { IN: 362, AE: 25.8, OM: 2.6 }, salePrice: { IN: 289, AE: 19.9, OM: 2 }, pack: '12 eggs, 250g sausages', combo: ['1431', '1608'] },
  { id: '1704', name: 'Seafood Combo', tags: 'Serves 4', category: 95, photo: 'combo-seafood', price: 1440, salePrice: 1199, memberPrice: 1149, pack: '1.05kg', combo: ['1341', '1355', '1342'], isNew: true },
  { id: '1705', name: 'Grill Combo', tags: 'Serves 4', category: 95, photo: 'combo-grill', price: 1460, salePrice: 1219, pack: '1.2kg', combo: ['1606', '1521', '1414'], stock: 'sold-out' },
];

/**
 * The flag `market` has to be set on each entry, because the name of this array is lost once
 * `productData` joins the lists. A product added without the flag would look like one of the
 * shop's own. The four products here share category 98 and are sold by the pack.
 */
const market: ProductData[] = [
  { id: '1801', name: 'Estate Coffee', tags: 'Coorg | Medium roast', category: 98, photo: 'coffee', price: 340, salePrice: 299, pack: '250g', veg: true, market: true },
  { id: '1802', name: 'Mint Tea', tags: 'Whole leaf', category: 98, photo: 'tea', price: 260, pack: '100g', veg: true, market: true },
  { id: '1803', name: 'Almonds', hindi: 'बादाम', tags: 'Unsalted', category: 98, photo: 'almonds', price: 420, salePrice: 379, pack: '250g', veg: true, market: true },
  { id: '1804', name: 'Roasted Peanuts', tags: 'In the shell', category: 98, photo: 'peanuts', price: 120, pack: '500g', veg: true, market: true, isNew: true },
];

/**
 * What marks these products after the lists are joined is the "klvd-" prefix, as there is no
 * separate flag. The prefix must therefore be kept for new entries. All of them are sold by the
 * pack and have `veg` set. The widgets of the KLV Daily screen in `home-page.ts` name eleven of
 * these IDs directly, so removing a product such as klvd-521 means updating those lists too.
 */
const daily: ProductData[] = [
  { id: 'klvd-501', name: 'Farm Milk', hindi: 'दूध', tags: 'Pasteurised', category: 711, photo: 'milk', price: { IN: 68, AE: 7.5, OM: 0.8 }, salePrice: { IN: 64, AE: 6.9, OM: 0.7 }, pack: '1 litre', veg: true },
  { id: 'klvd-504', name: 'Set Curd', hindi: 'दही', tags: 'Thick', category: 711, photo: 'curd', price: 48, salePrice: 45, pack: '400g', veg: true },
  { id: 'klvd-505', name: 'Butter', tags: 'Unsalted', category: 712, photo: 'butter', price: 62, pack: '100g', veg: true },
  { id: 'klvd-506', name: 'Camembert Cheese', tags: 'Soft', category: 712, photo: 'cheese', price: 390, salePrice: 349, memberPrice: 330, pack: '200g', veg: true },
  { id: 'klvd-507', name: 'Fresh Paneer', hindi: 'पनीर', tags: 'Soft', category: 712, photo: 'paneer', price: 110, salePrice: 99, pack: '200g', veg: true },
  { id: 'klvd-508', name: 'Strawberry Ice Cream', tags: 'With real fruit', category: 712, photo: 'ice-cream', price: 240, salePrice: 199, pack: '500ml', veg: true, isNew: true },

  { id: 'klvd-511', name: 'White Bread', tags: 'Baked today', category: 721, photo: 'bread-slices', price: 55, salePrice: 49, pack: '400g', veg: true },
  { id: 'klvd-512', name: 'Sourdough Loaf', tags: 'Baked today', category: 721, photo: 'sourdough-loaf', price: 190, pack: '600g', veg: true },
  { id: 'klvd-513', name: 'Naan', hindi: 'नान', tags: 'Heat and eat', category: 721, photo: 'naan', price: 85, pack: '5 pieces', veg: true },
  { id: 'klvd-514', name: 'Masala Chai', tags: 'Black tea with spices', category: 722, photo: 'tea-milk', price: 160, salePrice: 139, pack: '250g', veg: true },

  { id: 'klvd-521', name: 'Tomato', hindi: 'टमाटर', tags: 'On the vine', category: 731, photo: 'tomato', price: 34, salePrice: 28, pack: '500g', veg: true },
  { id: 'klvd-522', name: 'Onion', hindi: 'प्याज़', tags: 'Red and white', category: 731, photo: 'onion', price: 42, salePrice: 36, pack: '1kg', veg: true },
  { id: 'klvd-523', name: 'Potato', hindi: 'आलू', tags: 'New potatoes', category: 731, photo: 'potato', price: 38, pack: '1kg', veg: true },
  { id: 'klvd-524', name: 'Carrot', hindi: 'गाजर', tags: 'From Ooty', category: 731, photo: 'carrot', price: 45, salePrice: 39, pack: '500g', veg: true },
  { id: 'klvd-525', name: 'Cucumber', hindi: 'खीरा', tags: 'Crisp', category: 731, photo: 'cucumber', price: 28, pack: '500g', veg: true },
  { id: 'klvd-526', name: 'Capsicum', tags: 'Red, yellow and orange', category: 731, photo: 'capsicum-mixed', price: 140, salePrice: 119, pack: '3 pieces', veg: true },
  { id: 'klvd-527', name: 'Spinach', hindi: 'पालक', tags: 'Washed', category: 731, photo: 'spinach', price: 35, pack: '250g', veg: true },
  { id: 'klvd-528', name: 'Lettuce', tags: 'Crisp', category: 731, photo: 'lettuce', price: 70, pack: '1 piece', veg: true, stock: 'sold-out' },

  { id: 'klvd-531', name: 'Garlic', hindi: 'लहसुन', tags: 'Purple', category: 732, photo: 'garlic', price: 58, pack: '200g', veg: true },
  { id: 'klvd-532', name: 'Ginger', hindi: 'अदरक', tags: 'Washed', category: 732, photo: 'ginger', price: 24, pack: '200g', veg: true },
  { id: 'klvd-533', name: 'Green Chilli', hindi: 'हरी मिर्च', tags: 'Hot', category: 732, photo: 'green-chilli', price: 16, pack: '100g', veg: true },
  { id: 'klvd-534', name: 'Coriander Leaves', hindi: 'धनिया', tags: '1 bunch', category: 732, photo: 'coriander-leaves', price: 18, pack: '100g', veg: true },
  { id: 'klvd-535', name: 'Mint Leaves', hindi: 'पुदीना', tags: '1 bunch', category: 732, photo: 'mint', price: 15, pack: '100g', veg: true },
  { id: 'klvd-536', name: 'Spring Onion', tags: '1 bunch', category: 732, photo: 'spring-onion', price: 32, pack: '200g', veg: true },

  { id: 'klvd-541', name: 'Banana', hindi: 'केला', tags: 'Ripe', category: 741, photo: 'banana', price: 52, salePrice: 46, pack: '6 pieces', veg: true },
  { id: 'klvd-542', name: 'Red Apple', hindi: 'सेब', tags: 'Crisp', category: 741, photo: 'apple', price: 210, salePrice: 185, memberPrice: 175, pack: '4 pieces', veg: true },
  { id: 'klvd-543', name: 'Raw Mango', hindi: 'कच्चा आम', tags: 'For pickles and chutneys', category: 741, photo: 'mango', price: 90, pack: '500g', veg: true },
  { id: 'klvd-544', name: 'Orange', hindi: 'संतरा', tags: 'Sweet', category: 741, photo: 'orange', price: 98, salePrice: 89, pack: '1kg', veg: true },
  { id: 'klvd-545', name: 'Pomegranate', hindi: 'अनार', tags: 'Sweet and juicy', category: 741, photo: 'pomegranate', price: 190, salePrice: 169, pack: '500g', veg: true },
  { id: 'klvd-546', name: 'Watermelon', hindi: 'तरबूज', tags: 'Sweet', category: 741, photo: 'watermelon', price: 95, pack: '1 piece', veg: true },
  { id: 'klvd-547', name: 'Avocado', tags: 'Ripe', category: 741, photo: 'avocado', price: 220, salePrice: 199, pack: '2 pieces', veg: true, isNew: true },
  { id: 'klvd-548', name: 'Lemon', hindi: 'नींबू', tags: 'Juicy', category: 741, photo: 'lemon', price: 30, pack: '4 pieces', veg: true },
  { id: 'klvd-549', name: 'Lime', tags: 'Juicy', category: 741, photo: 'lime', price: 36, pack: '4 pieces', veg: true },

  { id: 'klvd-551', name: 'White Rice', tags: 'Sona Masoori', category: 751, photo: 'rice-raw', price: 98, salePrice: 89, pack: '1kg', veg: true },
  { id: 'klvd-552', name: 'Wheat Flour', alias: 'Atta', hindi: 'आटा', tags: 'Whole grain', category: 751, photo: 'flour', price: 62, pack: '1kg', veg: true },
  { id: 'klvd-553', name: 'Toor Dal', hindi: 'तूर दाल', tags: 'Unpolished', category: 751, photo: 'toor-dal', price: 185, salePrice: 169, pack: '1kg', veg: true },
  { id: 'klvd-554', name: 'Kidney Beans', alias: 'Rajma', hindi: 'राजमा', tags: 'Unpolished', category: 751, photo: 'kidney-beans', price: 95, pack: '500g', veg: true },
];

/**
 * A new array of products has no effect until it is added here. The order of the result is fish
 * first and KLV Daily last. Cuts stay nested, so a search for 1402 at the top level finds nothing,
 * and code that looks up an ID must also go through `cuts`. Nothing here detects duplicate IDs:
 * `find` would return the first match, while a `Map` filled from this list would keep the last.
 * The entries are the same objects as in the arrays above, not copies.
 */
export const productData: ProductData[] = [...fish, ...poultry, ...redMeat, ...ready, ...combos, ...market, ...daily];
