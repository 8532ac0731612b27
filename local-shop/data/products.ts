/**
 * All products. Prices are in rupees, per kilogram or per pack; `shelf.ts` calculates the rest (other currencies,
 * URLs, availability in the stores). Prices by weight are even numbers, so that half a kilogram has a round price. An
 * ID that starts with "klvd-" belongs to the daily store, a product with `market` to the sister market. `picture` is
 * the name of a file in `pictures/products/`.
 */
export type ProductData = {
  id: string;
  name: string;
  /** The second line of the product card. */
  alias?: string;
  hindi?: string;
  tags?: string;
  category: number;
  picture: string;
  price: number;
  /** Price after the discount. */
  now?: number;
  /** Price for members. */
  member?: number;
  /** The size of a pack. Without it, the product is sold by weight, from half a kilogram. */
  pack?: string;
  /** Gross weight in kilograms for one kilogram of the cleaned product. */
  gross?: number;
  /** The available cuts, each a product of its own. A product with cuts is not sold itself. */
  cuts?: CutData[];
  /** IDs of the products in the combo. */
  combo?: string[];
  veg?: true;
  isNew?: true;
  spice?: number;
  extra?: number;
  /**
   * Limits the stores: 'main' excludes the quick stores, 'quick' excludes all other stores, 'cut' excludes stores that
   * don't cut to order, 'none' means sold out.
   */
  stock?: 'main' | 'quick' | 'cut' | 'none';
  market?: true;
  about?: string;
  cooking?: string;
  /** The YouTube ID of a cooking video. */
  video?: string;
};

export type CutData = { id: string; name: string; picture: string; price: number; now?: number; member?: number; gross: number; stock?: 'none' };

const fish: ProductData[] = [
  {
    id: '1201', name: 'Seer Fish', alias: 'Neymeen', hindi: 'सुरमई', tags: 'Fresh | Cleaned', category: 41, picture: 'seer-fish-steaks', price: 1100, now: 990, member: 940,
    about: 'Firm white flesh with few bones, line-caught off the west coast.', cooking: 'Marinate for 20 minutes and fry for 4 minutes a side.',
    cuts: [
      { id: '1202', name: 'Steaks', picture: 'seer-fish-steaks', price: 1100, now: 990, member: 940, gross: 1.25 },
      { id: '1203', name: 'Curry Cut', picture: 'seer-fish-curry-cut', price: 1040, now: 940, member: 890, gross: 1.3 },
    ],
  },
  { id: '1210', name: 'Sea Bream - Whole, Cleaned', tags: 'Fresh | Sea fish', category: 41, picture: 'sea-bream-whole', price: 860, now: 790, member: 750, gross: 1.35, isNew: true,
    about: 'Sweet, delicate and just the size of a pan.', cooking: 'Score both sides, rub with spice and fry slowly.' },
  { id: '1215', name: 'Indian Mackerel - Whole', alias: 'Ayala', hindi: 'बांगड़ा', tags: 'Fresh | Wild caught', category: 41, picture: 'mackerel-whole', price: 420, now: 370, gross: 1.4,
    about: 'Rich in oil, best on the day it is landed.', cooking: 'Cut three slits on each side, fill them with masala, fry for 5 minutes a side.' },
  { id: '1216', name: 'Sardine - Whole', alias: 'Mathi', tags: 'Fresh | Wild caught', category: 41, picture: 'sardine-whole', price: 280, now: 250, gross: 1.5 },
  { id: '1217', name: 'Skipjack Tuna - Whole', alias: 'Choora', tags: 'Fresh | Pole and line', category: 41, picture: 'tuna-skipjack-whole', price: 520, now: 460, member: 440, gross: 1.4 },
  { id: '1218', name: 'Grey Snapper - Whole', alias: 'Chempalli', tags: 'Fresh | Wild caught', category: 41, picture: 'snapper-whole', price: 820, gross: 1.45 },
  { id: '1219', name: 'Mackerel - Headless', alias: 'Ayala', tags: 'Cleaned | Ready for the pan', category: 41, picture: 'fish-cleaned', price: 260, now: 235, pack: '500g' },
  { id: '1220', name: 'Red Mullet - Whole', tags: 'Fresh | On ice', category: 41, picture: 'red-mullet-on-ice', price: 540, pack: '500g', stock: 'main' },
  { id: '1221', name: 'Atlantic Salmon - Fillet', tags: 'Chilled | Imported', category: 41, picture: 'salmon-fillet', price: 890, now: 799, member: 749, pack: '200g',
    about: 'Skin on, pin bones out, from cold northern waters.', cooking: 'Six minutes on the skin, one on the other side.' },
  { id: '1222', name: 'Atlantic Salmon - Whole', tags: 'Chilled | Imported', category: 41, picture: 'salmon-whole', price: 1900, gross: 1.3, stock: 'none' },

  { id: '1230', name: 'Common Carp - Whole', tags: 'Fresh | River fish', category: 42, picture: 'carp-whole', price: 320, now: 290, gross: 1.35 },
  { id: '1235', name: 'Rainbow Trout - Whole', tags: 'Fresh | Himalayan farms', category: 42, picture: 'trout-whole', price: 780, now: 720, member: 690, gross: 1.3 },
  { id: '1236', name: 'Basa - Fillet', tags: 'Chilled | Boneless', category: 42, picture: 'basa-fillet', price: 340, now: 289, member: 269, pack: '450g' },

  { id: '1340', name: 'Prawns - Medium, Peeled', alias: 'Chemmeen', hindi: 'झींगा', tags: 'Fresh | Deveined', category: 43, picture: 'prawn-peeled', price: 420, now: 349, member: 329, pack: '250g',
    about: 'Peeled and deveined, 20 to 25 pieces.', cooking: 'Two minutes a side in a hot pan.', video: 'aqz-KE-bpKQ' },
  { id: '1341', name: 'Tiger Prawns - Large', alias: 'Kara Chemmeen', tags: 'Fresh | Shell on', category: 43, picture: 'prawn-tiger-raw', price: 640, now: 579, member: 549, pack: '500g' },
  { id: '1342', name: 'Prawns - Boiled, Shell On', tags: 'Cooked | Ready to eat', category: 43, picture: 'prawns-cooked', price: 690, pack: '300g', isNew: true },

  { id: '1355', name: 'Squid - Rings', alias: 'Koonthal', tags: 'Fresh | Cleaned', category: 44, picture: 'squid-rings', price: 310, now: 279, pack: '250g' },
  { id: '1357', name: 'Squid - Whole', alias: 'Koonthal', tags: 'Fresh', category: 44, picture: 'squid-whole', price: 480, now: 440, gross: 1.3, stock: 'none' },
];

const poultry: ProductData[] = [
  {
    id: '1401', name: 'Farm Chicken', hindi: 'चिकन', tags: 'Fresh | Antibiotic-free', category: 51, picture: 'chicken-curry-cut', price: 290, now: 240, member: 226,
    about: 'Tender bird under 1.2kg, cut when you order it.', cooking: 'Simmer for 25 minutes.', video: 'aqz-KE-bpKQ',
    cuts: [
      { id: '1402', name: 'Curry Cut', picture: 'chicken-curry-cut', price: 290, now: 240, member: 226, gross: 1.35 },
      { id: '1403', name: 'Boneless Cubes', picture: 'chicken-boneless', price: 460, now: 410, gross: 1.2 },
    ],
  },
  { id: '1410', name: 'Chicken Breast - Boneless', tags: 'Fresh | High protein', category: 52, picture: 'chicken-breast', price: 310, now: 265, member: 249, pack: '450g',
    about: 'Lean and mild, three to four pieces.', cooking: 'Pound it flat, sear for 4 minutes a side, rest for 3.' },
  { id: '1412', name: 'Chicken Mince', hindi: 'चिकन कीमा', tags: 'Fresh | Lean', category: 52, picture: 'chicken-mince', price: 290, now: 259, pack: '450g' },
  { id: '1413', name: 'Chicken Drumsticks', tags: 'Fresh | 5 pieces', category: 51, picture: 'chicken-drumsticks', price: 260, now: 219, member: 205, pack: '550g' },
  { id: '1414', name: 'Chicken Wings', tags: 'Fresh | With skin', category: 51, picture: 'chicken-wings', price: 180, now: 155, pack: '500g' },

  { id: '1430', name: 'White Eggs', tags: 'Farm fresh', category: 81, picture: 'white-eggs', price: 96, now: 84, pack: '12 pieces' },
  { id: '1431', name: 'Brown Eggs', tags: 'Free run', category: 81, picture: 'brown-eggs', price: 132, now: 119, member: 112, pack: '12 pieces' },
  { id: '1432', name: 'Country Basket', alias: 'Naadan Mutta', tags: 'Hen and quail eggs', category: 81, picture: 'eggs-basket', price: 210, pack: '18 pieces', isNew: true },
  { id: '1433', name: 'Quail Eggs', alias: 'Kaada Mutta', tags: 'Farm fresh', category: 81, picture: 'quail-eggs', price: 75, pack: '12 pieces', stock: 'main' },
];

const redMeat: ProductData[] = [
  {
    id: '1501', name: 'Goat', alias: 'Mutton', hindi: 'मटन', tags: 'Fresh | Tender', category: 61, picture: 'goat-curry-cut', price: 890, now: 820, member: 780,
    about: 'Shoulder and leg of young goat with the right share of bone.', cooking: 'Pressure-cook for 20 minutes, then finish in the gravy.',
    cuts: [
      { id: '1502', name: 'Curry Cut', picture: 'goat-curry-cut', price: 890, now: 820, member: 780, gross: 1.05 },
      { id: '1503', name: 'Boneless', picture: 'goat-boneless', price: 1190, now: 1090, member: 1040, gross: 1.4 },
    ],
  },
  { id: '1510', name: 'Goat Mince', hindi: 'मटन कीमा', tags: 'Fresh | Twice minced', category: 61, picture: 'goat-mince', price: 560, now: 519, member: 495, pack: '450g', stock: 'cut' },
  { id: '1520', name: 'Beef Tomahawk Steaks', tags: 'Chilled | 2 pieces', category: 62, picture: 'beef-tomahawk', price: 2490, now: 2290, pack: '1.2kg' },
  { id: '1521', name: 'Beef T-Bone Steak', tags: 'Chilled | For the grill', category: 62, picture: 'beef-t-bone', price: 890, now: 820, member: 780, pack: '400g', isNew: true },
  { id: '1522', name: 'Beef - Boneless Cubes', tags: 'Fresh | For the stew', category: 62, picture: 'beef-cubes', price: 480, now: 440, gross: 1.15 },
];

const ready: ProductData[] = [
  { id: '1601', name: 'Whole Chicken - Roasted', tags: 'Herbs and butter | Serves 4', category: 71, picture: 'chicken-roast-whole', price: 620, now: 549, member: 519, pack: '1.1kg', spice: 1, extra: 10, cooking: 'Warm it for 20 minutes at 180 °C.' },
  { id: '1602', name: 'Chicken Strips - Pepper', tags: 'Marinated | Ready to cook', category: 71, picture: 'chicken-pan-fried', price: 340, now: 299, pack: '400g', spice: 2, cooking: 'Five minutes a side in a hot pan.' },
  { id: '1606', name: 'Mutton Seekh Kebab', tags: 'Ready to cook | 5 pieces', category: 73, picture: 'seekh-kebab', price: 390, now: 349, pack: '300g', spice: 2 },
  { id: '1608', name: 'Chicken Sausages', tags: 'Smoked | 5 pieces', category: 73, picture: 'sausages', price: 230, now: 199, pack: '250g', stock: 'quick' },

  { id: '1610', name: 'Chicken Tikka Masala with Rice', tags: 'Heat and eat', category: 74, picture: 'chicken-curry-rice', price: 260, now: 229, pack: '400g', spice: 2, stock: 'quick' },
  { id: '1611', name: 'Chicken Biryani', tags: 'Heat and eat | Serves 2', category: 74, picture: 'chicken-biryani', price: 360, now: 319, member: 299, pack: '750g', spice: 3, isNew: true },
  { id: '1612', name: 'Butter Chicken', hindi: 'बटर चिकन', tags: 'Heat and eat', category: 74, picture: 'butter-chicken', price: 320, now: 289, member: 275, pack: '400g', spice: 1 },
  { id: '1613', name: 'Country Chicken Curry', tags: 'Heat and eat', category: 74, picture: 'chicken-curry', price: 340, pack: '400g', spice: 3 },
  { id: '1614', name: 'Spiced Rice with Chicken', tags: 'Heat and eat | Serves 1', category: 74, picture: 'chicken-rice', price: 290, now: 259, pack: '450g', spice: 2 },
  { id: '1615', name: 'Keema with Peas', hindi: 'कीमा मटर', tags: 'Heat and eat', category: 74, picture: 'keema-peas', price: 330, pack: '350g', spice: 2 },
  { id: '1616', name: 'Chickpea Curry with Rice', tags: 'Heat and eat', category: 74, picture: 'chickpea-curry', price: 190, now: 169, pack: '400g', spice: 2, veg: true },
  { id: '1617', name: 'Rajma with Rice', hindi: 'राजमा चावल', tags: 'Heat and eat', category: 74, picture: 'rajma-rice', price: 180, pack: '400g', spice: 1, veg: true },
  { id: '1618', name: 'Yellow Dal with Rice', hindi: 'दाल चावल', tags: 'Heat and eat', category: 74, picture: 'dal-rice', price: 170, now: 149, pack: '400g', spice: 1, veg: true },

  { id: '1620', name: 'Kashmiri Chilli Powder', tags: 'Stone ground', category: 91, picture: 'chilli-powder', price: 90, now: 79, pack: '100g', veg: true },
  { id: '1621', name: 'Curry Spices - Whole', tags: '9 kinds | Roast and grind', category: 91, picture: 'spices', price: 180, now: 159, pack: '150g', veg: true },
  { id: '1622', name: 'Tellicherry Pepper', tags: 'Sun dried', category: 91, picture: 'black-pepper', price: 150, pack: '100g', veg: true },
  { id: '1623', name: 'Olive Oil - Cold Pressed', tags: 'First pressing', category: 91, picture: 'olive-oil', price: 690, now: 629, pack: '500ml', veg: true },
];

/** Combos of several products, which cost less together than separately. The image of a combo shows its products. */
const combos: ProductData[] = [
  { id: '1701', name: 'Combo: Fish Curry Night', tags: 'Serves 4', category: 95, picture: 'combo-fish-curry', price: 780, now: 629, member: 599, pack: '1.1kg', combo: ['1236', '1219', '1621'] },
  { id: '1702', name: 'Combo: Chicken Feast', tags: 'Serves 6', category: 95, picture: 'combo-chicken-feast', price: 750, now: 589, member: 559, pack: '1.5kg', combo: ['1413', '1414', '1410'] },
  { id: '1703', name: 'Combo: Sunday Breakfast', tags: 'Serves 4', category: 95, picture: 'combo-breakfast', price: 326, now: 283, pack: '12 eggs, 250g', combo: ['1431', '1608'] },
  { id: '1704', name: 'Combo: Seafood Platter', tags: 'Serves 4', category: 95, picture: 'combo-seafood', price: 1640, now: 1399, member: 1329, pack: '1.05kg', combo: ['1341', '1355', '1342'], isNew: true },
  { id: '1705', name: 'Combo: Grill Night', tags: 'Serves 5', category: 95, picture: 'combo-grill', price: 1460, now: 1219, pack: '1.2kg', combo: ['1606', '1521', '1414'], stock: 'none' },
];

const market: ProductData[] = [
  { id: '1801', name: 'Estate Coffee', tags: 'Coorg | Medium roast', category: 98, picture: 'coffee', price: 340, now: 299, pack: '250g', veg: true, market: true },
  { id: '1802', name: 'Mint Tea', tags: 'Whole leaf', category: 98, picture: 'tea', price: 260, pack: '100g', veg: true, market: true },
  { id: '1803', name: 'Almonds', hindi: 'बादाम', tags: 'Unsalted', category: 98, picture: 'almonds', price: 420, now: 379, pack: '250g', veg: true, market: true },
  { id: '1804', name: 'Roasted Peanuts', tags: 'In the shell', category: 98, picture: 'peanuts', price: 120, pack: '500g', veg: true, market: true, isNew: true },
];

const daily: ProductData[] = [
  { id: 'klvd-501', name: 'Farm Milk', hindi: 'दूध', tags: 'Pasteurised', category: 711, picture: 'milk', price: 68, now: 64, pack: '1 litre', veg: true },
  { id: 'klvd-504', name: 'Set Curd', hindi: 'दही', tags: 'Thick', category: 711, picture: 'curd', price: 48, now: 45, pack: '400g', veg: true },
  { id: 'klvd-505', name: 'Butter', tags: 'Unsalted', category: 712, picture: 'butter', price: 62, pack: '100g', veg: true },
  { id: 'klvd-506', name: 'Soft Cheese', tags: 'Ripened', category: 712, picture: 'cheese', price: 390, now: 349, member: 330, pack: '200g', veg: true },
  { id: 'klvd-507', name: 'Fresh Paneer', hindi: 'पनीर', tags: 'Soft', category: 712, picture: 'paneer', price: 110, now: 99, pack: '200g', veg: true },
  { id: 'klvd-508', name: 'Strawberry Ice Cream', tags: 'With fruit', category: 712, picture: 'ice-cream', price: 240, now: 199, pack: '500ml', veg: true, isNew: true },

  { id: 'klvd-511', name: 'White Bread', tags: 'Baked today', category: 721, picture: 'bread-slices', price: 55, now: 49, pack: '400g', veg: true },
  { id: 'klvd-512', name: 'Sourdough Loaf', tags: 'Baked today', category: 721, picture: 'sourdough-loaf', price: 190, pack: '600g', veg: true },
  { id: 'klvd-513', name: 'Flatbread', tags: 'Ready to warm', category: 721, picture: 'naan', price: 85, pack: '5 pieces', veg: true },
  { id: 'klvd-514', name: 'Masala Chai', tags: 'Tea and spices', category: 722, picture: 'tea-milk', price: 160, now: 139, pack: '250g', veg: true },

  { id: 'klvd-521', name: 'Tomato', hindi: 'टमाटर', tags: 'On the vine', category: 731, picture: 'tomato', price: 34, now: 28, pack: '500g', veg: true },
  { id: 'klvd-522', name: 'Onion', hindi: 'प्याज़', tags: 'Red and white', category: 731, picture: 'onion', price: 42, now: 36, pack: '1kg', veg: true },
  { id: 'klvd-523', name: 'Potato', hindi: 'आलू', tags: 'New crop', category: 731, picture: 'potato', price: 38, pack: '1kg', veg: true },
  { id: 'klvd-524', name: 'Carrot', hindi: 'गाजर', tags: 'Ooty', category: 731, picture: 'carrot', price: 45, now: 39, pack: '500g', veg: true },
  { id: 'klvd-525', name: 'Cucumber', hindi: 'खीरा', tags: 'Crisp', category: 731, picture: 'cucumber', price: 28, pack: '500g', veg: true },
  { id: 'klvd-526', name: 'Capsicum', tags: 'Three colours', category: 731, picture: 'capsicum-mixed', price: 140, now: 119, pack: '3 pieces', veg: true },
  { id: 'klvd-527', name: 'Spinach', hindi: 'पालक', tags: 'Washed', category: 731, picture: 'spinach', price: 35, pack: '250g', veg: true },
  { id: 'klvd-528', name: 'Lettuce', tags: 'Crisp', category: 731, picture: 'lettuce', price: 70, pack: '1 piece', veg: true, stock: 'none' },

  { id: 'klvd-531', name: 'Garlic', hindi: 'लहसुन', tags: 'Purple', category: 732, picture: 'garlic', price: 58, pack: '200g', veg: true },
  { id: 'klvd-532', name: 'Ginger', hindi: 'अदरक', tags: 'Washed', category: 732, picture: 'ginger', price: 24, pack: '200g', veg: true },
  { id: 'klvd-533', name: 'Green Chilli', hindi: 'हरी मिर्च', tags: 'Hot', category: 732, picture: 'green-chilli', price: 16, pack: '100g', veg: true },
  { id: 'klvd-534', name: 'Coriander Leaves', hindi: 'धनिया', tags: '1 bunch', category: 732, picture: 'coriander-leaves', price: 18, pack: '100g', veg: true },
  { id: 'klvd-535', name: 'Mint Leaves', hindi: 'पुदीना', tags: '1 bunch', category: 732, picture: 'mint', price: 15, pack: '100g', veg: true },
  { id: 'klvd-536', name: 'Spring Onion', tags: '1 bunch', category: 732, picture: 'spring-onion', price: 32, pack: '200g', veg: true },

  { id: 'klvd-541', name: 'Banana', hindi: 'केला', tags: 'Ripe', category: 741, picture: 'banana', price: 52, now: 46, pack: '6 pieces', veg: true },
  { id: 'klvd-542', name: 'Red Apple', hindi: 'सेब', tags: 'Crisp', category: 741, picture: 'apple', price: 210, now: 185, member: 175, pack: '4 pieces', veg: true },
  { id: 'klvd-543', name: 'Raw Mango', hindi: 'आम', tags: 'For pickles', category: 741, picture: 'mango', price: 90, pack: '500g', veg: true },
  { id: 'klvd-544', name: 'Orange', hindi: 'संतरा', tags: 'Sweet', category: 741, picture: 'orange', price: 98, now: 89, pack: '1kg', veg: true },
  { id: 'klvd-545', name: 'Pomegranate', hindi: 'अनार', tags: 'Ruby red', category: 741, picture: 'pomegranate', price: 190, now: 169, pack: '500g', veg: true },
  { id: 'klvd-546', name: 'Watermelon', hindi: 'तरबूज', tags: 'Sweet', category: 741, picture: 'watermelon', price: 95, pack: '1 piece', veg: true },
  { id: 'klvd-547', name: 'Avocado', tags: 'Ripe', category: 741, picture: 'avocado', price: 220, now: 199, pack: '2 pieces', veg: true, isNew: true },
  { id: 'klvd-548', name: 'Lemon', hindi: 'नींबू', tags: 'Juicy', category: 741, picture: 'lemon', price: 30, pack: '4 pieces', veg: true },
  { id: 'klvd-549', name: 'Lime', tags: 'Juicy', category: 741, picture: 'lime', price: 36, pack: '4 pieces', veg: true },

  { id: 'klvd-551', name: 'White Rice', tags: 'Short grain', category: 751, picture: 'rice-raw', price: 98, now: 89, pack: '1kg', veg: true },
  { id: 'klvd-552', name: 'Wheat Flour', hindi: 'आटा', tags: 'Fine', category: 751, picture: 'flour', price: 62, pack: '1kg', veg: true },
  { id: 'klvd-553', name: 'Toor Dal', hindi: 'तूर दाल', tags: 'Unpolished', category: 751, picture: 'toor-dal', price: 185, now: 169, pack: '1kg', veg: true },
  { id: 'klvd-554', name: 'Kidney Beans', hindi: 'राजमा', tags: 'Unpolished', category: 751, picture: 'kidney-beans', price: 160, pack: '500g', veg: true },
];

export const productData: ProductData[] = [...fish, ...poultry, ...redMeat, ...ready, ...combos, ...market, ...daily];
