/**
 * Everything the shop sells. Prices are in rupees, per kilogram or per pack; `catalogue/` works out the rest
 * (dirhams, rials, addresses, stock in the stores). An id that begins with "klvd-" belongs to the daily store,
 * one with `market` to the sister market.
 */
export type ProductData = {
  id: string;
  name: string;
  /** Second line of the card. */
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
  /** Sold in packs of this size; absent: by weight, from half a kilogram. */
  pack?: string;
  /** Gross weight for one kilogram of cleaned goods. */
  gross?: number;
  /** Ways to have it cut, each a product of its own. A product with cuts is not sold itself. */
  cuts?: CutData[];
  /** What is in a combo: product ids. */
  combo?: string[];
  veg?: true;
  isNew?: true;
  spice?: number;
  extra?: number;
  /** Only in these stores: 'main' misses the express stores, 'quick' is only there, 'none' is sold out. */
  stock?: 'main' | 'quick' | 'none';
  market?: true;
  about?: string;
  cooking?: string;
};

export type CutData = { id: string; name: string; price: number; now?: number; member?: number; gross: number; stock?: 'none' };

const fish: ProductData[] = [
  {
    id: '1201', name: 'Seer Fish', alias: 'Neymeen', hindi: 'सुरमई', tags: 'Fresh | Cleaned', category: 41, picture: '🐟', price: 1100, now: 990, member: 940,
    about: 'Firm white flesh with few bones, line-caught off the west coast.', cooking: 'Marinate for 20 minutes and fry for 4 minutes a side.',
    cuts: [
      { id: '1202', name: 'Steaks', price: 1100, now: 990, member: 940, gross: 1.25 },
      { id: '1203', name: 'Curry Cut', price: 1040, now: 940, member: 890, gross: 1.3 },
      { id: '1204', name: 'Whole Cleaned', price: 980, gross: 1.4 },
    ],
  },
  {
    id: '1210', name: 'White Pomfret', alias: 'Avoli', hindi: 'पापलेट', tags: 'Fresh | Cleaned', category: 41, picture: '🐠', price: 1290, now: 1190, member: 1120, isNew: true,
    about: 'Delicate and mild, the favourite for a whole fry.', cooking: 'Score both sides, rub with spice, fry slowly.',
    cuts: [
      { id: '1211', name: 'Whole Cleaned', price: 1290, now: 1190, member: 1120, gross: 1.35 },
      { id: '1212', name: 'Slices', price: 1340, gross: 1.45 },
    ],
  },
  { id: '1215', name: 'Indian Mackerel - Whole Cleaned', alias: 'Ayala', hindi: 'बांगड़ा', tags: 'Fresh | Wild caught', category: 41, picture: '🐟', price: 420, now: 369, gross: 1.4 },
  { id: '1216', name: 'Sardine - Whole Cleaned', alias: 'Mathi', tags: 'Fresh | Wild caught', category: 41, picture: '🐟', price: 280, now: 249, gross: 1.5 },
  { id: '1217', name: 'Yellowfin Tuna - Steaks', alias: 'Choora', tags: 'Fresh | Boneless', category: 41, picture: '🐟', price: 760, now: 690, member: 650, gross: 1.2 },
  { id: '1218', name: 'Red Snapper - Curry Cut', alias: 'Chempalli', tags: 'Fresh | Cleaned', category: 41, picture: '🐠', price: 820, gross: 1.45 },
  { id: '1219', name: 'Barramundi - Fillet', alias: 'Kalanji', tags: 'Chilled | Boneless', category: 41, picture: '🐟', price: 460, now: 399, pack: '250 g', isNew: true },
  { id: '1220', name: 'Anchovy - Cleaned', alias: 'Netholi', tags: 'Fresh', category: 41, picture: '🐟', price: 190, pack: '250 g', stock: 'main' },
  { id: '1221', name: 'Atlantic Salmon - Fillet', tags: 'Chilled | Imported', category: 41, picture: '🍣', price: 890, now: 799, member: 749, pack: '200 g' },

  {
    id: '1230', name: 'Rohu', hindi: 'रोहू', tags: 'Fresh | River fish', category: 42, picture: '🐟', price: 360, now: 319,
    about: 'Sweet river fish for the Sunday curry.', cooking: 'Fry lightly, then simmer in mustard gravy.',
    cuts: [
      { id: '1231', name: 'Bengali Cut', price: 360, now: 319, gross: 1.3 },
      { id: '1232', name: 'Curry Cut', price: 350, gross: 1.3 },
    ],
  },
  { id: '1235', name: 'Catla - Curry Cut', hindi: 'कतला', tags: 'Fresh | River fish', category: 42, picture: '🐟', price: 380, now: 349, gross: 1.3 },
  { id: '1236', name: 'Basa - Fillet', tags: 'Chilled | Boneless', category: 42, picture: '🐟', price: 340, now: 289, member: 269, pack: '450 g' },
  { id: '1237', name: 'Tilapia - Whole Cleaned', tags: 'Fresh', category: 42, picture: '🐠', price: 310, gross: 1.4 },
  { id: '1238', name: 'Pearl Spot - Whole Cleaned', alias: 'Karimeen', tags: 'Fresh | Backwater', category: 42, picture: '🐠', price: 690, gross: 1.35, stock: 'none' },

  { id: '1340', name: 'Prawns - Medium, Peeled', alias: 'Chemmeen', hindi: 'झींगा', tags: 'Fresh | Deveined', category: 43, picture: '🦐', price: 420, now: 349, member: 329, pack: '250 g',
    about: 'Peeled and deveined, 20 to 25 pieces.', cooking: 'Two minutes a side in a hot pan.' },
  { id: '1341', name: 'Tiger Prawns - Large', alias: 'Kara Chemmeen', tags: 'Fresh | Shell on', category: 43, picture: '🦐', price: 640, now: 579, member: 549, pack: '500 g' },
  { id: '1342', name: 'King Prawns - Butterfly Cut', tags: 'Fresh | For the grill', category: 43, picture: '🍤', price: 690, pack: '300 g', isNew: true },
  { id: '1343', name: 'Shrimps - Tiny, Peeled', tags: 'Fresh', category: 43, picture: '🦐', price: 260, now: 229, pack: '250 g', stock: 'main' },

  {
    id: '1350', name: 'Blue Crab', alias: 'Njandu', tags: 'Fresh | Cleaned', category: 44, picture: '🦀', price: 590, now: 529,
    cuts: [
      { id: '1351', name: 'Cut and Cleaned', price: 590, now: 529, gross: 1.5 },
      { id: '1352', name: 'Whole', price: 520, gross: 1.1, stock: 'none' },
    ],
  },
  { id: '1355', name: 'Squid - Rings', alias: 'Koonthal', tags: 'Fresh | Cleaned', category: 44, picture: '🦑', price: 310, now: 279, pack: '250 g' },
  { id: '1356', name: 'Baby Octopus', tags: 'Chilled', category: 44, picture: '🐙', price: 390, pack: '250 g', stock: 'main' },
  { id: '1357', name: 'Rock Lobster - Whole', tags: 'Fresh', category: 44, picture: '🦞', price: 1850, now: 1690, member: 1590, gross: 1.1, stock: 'none' },
  { id: '1358', name: 'Mussel Meat', alias: 'Kallummakkaya', tags: 'Fresh | Cleaned', category: 44, picture: '🦪', price: 270, pack: '250 g' },
];

const poultry: ProductData[] = [
  {
    id: '1401', name: 'Chicken Curry Cut', hindi: 'चिकन करी कट', tags: 'Fresh | Antibiotic-free', category: 51, picture: '🍗', price: 290, now: 239, member: 225,
    about: 'Tender bird under 1.2 kg, cut into 14 to 16 pieces.', cooking: 'Simmer for 25 minutes.',
    cuts: [
      { id: '1402', name: 'Skinless', price: 290, now: 239, member: 225, gross: 1.35 },
      { id: '1403', name: 'With Skin', price: 260, now: 219, gross: 1.2 },
      { id: '1404', name: 'Small Pieces', price: 300, now: 249, gross: 1.35 },
    ],
  },
  { id: '1410', name: 'Chicken Breast - Boneless', tags: 'Fresh | High protein', category: 52, picture: '🍗', price: 310, now: 265, member: 249, pack: '450 g' },
  { id: '1411', name: 'Chicken Thigh - Boneless', tags: 'Fresh | Juicy', category: 52, picture: '🍗', price: 320, now: 285, pack: '450 g' },
  { id: '1412', name: 'Chicken Mince', hindi: 'चिकन कीमा', tags: 'Fresh', category: 52, picture: '🥣', price: 290, now: 259, pack: '450 g' },
  { id: '1413', name: 'Chicken Drumsticks', tags: 'Fresh | 6 pieces', category: 51, picture: '🍗', price: 260, now: 219, member: 205, pack: '550 g' },
  { id: '1414', name: 'Chicken Wings', tags: 'Fresh | With skin', category: 51, picture: '🍖', price: 180, now: 155, pack: '500 g' },
  { id: '1415', name: 'Chicken Lollipop', tags: 'Fresh | 10 pieces', category: 51, picture: '🍗', price: 240, pack: '450 g', isNew: true },
  { id: '1416', name: 'Whole Chicken - Skinless', tags: 'Fresh', category: 51, picture: '🐔', price: 280, now: 245, gross: 1.4 },
  { id: '1417', name: 'Country Chicken - Curry Cut', alias: 'Naadan Kozhi', tags: 'Free range', category: 51, picture: '🐓', price: 520, gross: 1.35, stock: 'main' },
  { id: '1418', name: 'Chicken Liver', tags: 'Fresh | Cleaned', category: 51, picture: '🥣', price: 110, now: 95, pack: '450 g' },
  { id: '1419', name: 'Duck - Curry Cut', alias: 'Tharavu', tags: 'Fresh', category: 51, picture: '🦆', price: 480, gross: 1.4, stock: 'none' },

  { id: '1430', name: 'White Eggs', tags: 'Farm fresh', category: 81, picture: '🥚', price: 96, now: 84, pack: '12 pieces' },
  { id: '1431', name: 'Brown Eggs', tags: 'Free run', category: 81, picture: '🥚', price: 132, now: 119, member: 112, pack: '12 pieces' },
  { id: '1432', name: 'Country Chicken Eggs', alias: 'Naadan Mutta', tags: 'Free range', category: 81, picture: '🥚', price: 110, pack: '6 pieces', isNew: true },
  { id: '1433', name: 'Quail Eggs', alias: 'Kaada Mutta', tags: 'Farm fresh', category: 81, picture: '🥚', price: 75, pack: '12 pieces', stock: 'main' },
];

const redMeat: ProductData[] = [
  {
    id: '1501', name: 'Goat Curry Cut', alias: 'Mutton', hindi: 'मटन करी कट', tags: 'Fresh | Tender', category: 61, picture: '🍖', price: 890, now: 819, member: 779,
    about: 'Shoulder and leg of young goat with the right share of bone.', cooking: 'Pressure-cook for 20 minutes, then finish in the gravy.',
    cuts: [
      { id: '1502', name: 'With Bone', price: 890, now: 819, member: 779, gross: 1.05 },
      { id: '1503', name: 'Boneless', price: 1190, now: 1090, member: 1040, gross: 1.4 },
      { id: '1504', name: 'Biryani Cut', price: 920, gross: 1.05 },
    ],
  },
  { id: '1510', name: 'Goat Mince', hindi: 'मटन कीमा', tags: 'Fresh', category: 61, picture: '🥩', price: 560, now: 519, member: 495, pack: '450 g' },
  { id: '1511', name: 'Goat Chops', tags: 'Fresh | For the grill', category: 61, picture: '🍖', price: 620, pack: '500 g' },
  { id: '1512', name: 'Goat Liver', tags: 'Fresh', category: 61, picture: '🥣', price: 260, now: 235, pack: '250 g', stock: 'main' },
  { id: '1513', name: 'Paya - Trotters', tags: 'Roasted | 4 pieces', category: 61, picture: '🍖', price: 320, pack: '4 pieces' },
  { id: '1520', name: 'Lamb Leg - Boneless', tags: 'Chilled | Slow roast', category: 62, picture: '🥩', price: 1290, now: 1190, gross: 1.3 },
  { id: '1521', name: 'Lamb Steaks', tags: 'Chilled', category: 62, picture: '🥩', price: 690, now: 640, member: 610, pack: '400 g', isNew: true },
  { id: '1522', name: 'Buffalo - Curry Cut', tags: 'Fresh', category: 62, picture: '🥩', price: 440, now: 399, gross: 1.05 },
  { id: '1523', name: 'Buffalo - Boneless', tags: 'Fresh', category: 62, picture: '🥩', price: 480, gross: 1.15, stock: 'none' },
];

const ready: ProductData[] = [
  { id: '1601', name: 'Tandoori Chicken Drumsticks', tags: 'Marinated | Ready to cook', category: 71, picture: '🍗', price: 320, now: 279, member: 259, pack: '500 g', spice: 2, extra: 10, cooking: 'Bake for 25 minutes at 200 °C.' },
  { id: '1602', name: 'Malai Chicken Tikka', tags: 'Marinated | Ready to cook', category: 71, picture: '🍢', price: 340, now: 299, pack: '400 g', spice: 1 },
  { id: '1603', name: 'Peri Peri Chicken Wings', tags: 'Marinated | Ready to cook', category: 71, picture: '🌶️', price: 290, now: 249, pack: '450 g', spice: 4, isNew: true },
  { id: '1604', name: 'Kerala Fish Fry', alias: 'Meen Varuthathu', tags: 'Marinated | Ready to cook', category: 72, picture: '🐟', price: 380, now: 339, member: 319, pack: '350 g', spice: 3 },
  { id: '1605', name: 'Chilli Garlic Prawns', tags: 'Marinated | Ready to cook', category: 72, picture: '🍤', price: 420, pack: '250 g', spice: 3 },
  { id: '1606', name: 'Mutton Seekh Kebab', tags: 'Ready to cook | 6 pieces', category: 73, picture: '🍢', price: 390, now: 349, pack: '300 g', spice: 2 },
  { id: '1607', name: 'Chicken Momos', tags: 'Ready to steam | 10 pieces', category: 73, picture: '🥟', price: 190, now: 169, pack: '10 pieces', spice: 1 },
  { id: '1608', name: 'Chicken Sausages - Cheese', tags: 'Ready to cook', category: 73, picture: '🌭', price: 230, now: 199, pack: '250 g', stock: 'quick' },
  { id: '1609', name: 'Fish Fingers', tags: 'Frozen | 12 pieces', category: 73, picture: '🍤', price: 270, now: 239, pack: '300 g' },
  { id: '1610', name: 'Smoked Chicken Ham', tags: 'Sliced', category: 73, picture: '🥓', price: 250, pack: '200 g', stock: 'quick' },
  { id: '1611', name: 'Chicken Biryani Kit', tags: 'Serves 2 | 30 minutes', category: 73, picture: '🍛', price: 360, now: 319, pack: '750 g', spice: 2, isNew: true },
  { id: '1612', name: 'Paneer Tikka', hindi: 'पनीर टिक्का', tags: 'Marinated | Ready to cook', category: 73, picture: '🍢', price: 240, now: 219, pack: '300 g', spice: 2, veg: true },
  { id: '1620', name: 'Curry Masala - Fish', tags: 'Stone ground', category: 91, picture: '🌶️', price: 90, pack: '100 g', veg: true },
  { id: '1621', name: 'Curry Masala - Chicken', tags: 'Stone ground', category: 91, picture: '🌶️', price: 90, now: 79, pack: '100 g', veg: true },
  { id: '1622', name: 'Prawn Pickle', alias: 'Chemmeen Achar', tags: 'Home style', category: 91, picture: '🫙', price: 260, pack: '200 g', spice: 3 },
  { id: '1623', name: 'Coconut Oil - Cold Pressed', tags: 'Cold pressed', category: 91, picture: '🥥', price: 290, now: 259, pack: '500 ml', veg: true },
];

const combos: ProductData[] = [
  { id: '1701', name: 'Combo: Fish Curry Pack', tags: 'Serves 4', category: 95, picture: '🍲', price: 760, now: 649, member: 619, pack: 'Fish 500 g + Masala 100 g', combo: ['1215', '1620'] },
  { id: '1702', name: 'Combo: Chicken Feast', tags: 'Serves 6', category: 95, picture: '🍗', price: 870, now: 729, member: 699, pack: 'Drumsticks + Wings + Breast', combo: ['1413', '1414', '1410'] },
  { id: '1703', name: 'Combo: Sunday Breakfast', tags: 'Serves 4', category: 95, picture: '🍳', price: 460, now: 389, pack: 'Eggs + Sausages', combo: ['1430', '1608'] },
  { id: '1704', name: 'Combo: Seafood Platter', tags: 'Serves 4', category: 95, picture: '🦐', price: 1180, now: 999, member: 949, pack: 'Prawns + Squid + Mussels', combo: ['1341', '1355', '1358'], isNew: true },
  { id: '1705', name: 'Combo: Grill Night', tags: 'Serves 5', category: 95, picture: '🔥', price: 1240, pack: 'Kebab + Tikka + Chops', combo: ['1606', '1602', '1511'], stock: 'none' },
];

const market: ProductData[] = [
  { id: '1801', name: 'Filter Coffee Powder', tags: 'Coorg estate', category: 98, picture: '☕', price: 240, now: 219, pack: '250 g', veg: true, market: true },
  { id: '1802', name: 'Wild Honey', tags: 'Raw', category: 98, picture: '🍯', price: 390, pack: '500 g', veg: true, market: true },
  { id: '1803', name: 'Roasted Cashews', tags: 'Salted', category: 98, picture: '🥜', price: 420, now: 379, pack: '250 g', veg: true, market: true },
  { id: '1804', name: 'Dark Chocolate - 70%', tags: 'Bean to bar', category: 98, picture: '🍫', price: 210, pack: '80 g', veg: true, market: true, isNew: true },
];

const daily: ProductData[] = [
  { id: 'klvd-501', name: 'Toned Milk', hindi: 'दूध', tags: 'Pasteurised', category: 711, picture: '🥛', price: 56, now: 54, pack: '1 l', veg: true },
  { id: 'klvd-502', name: 'Full Cream Milk', tags: 'Pasteurised', category: 711, picture: '🥛', price: 36, pack: '500 ml', veg: true },
  { id: 'klvd-503', name: 'Almond Milk', tags: 'No sugar', category: 711, picture: '🥛', price: 290, now: 249, pack: '1 l', veg: true, isNew: true },
  { id: 'klvd-504', name: 'Set Curd', hindi: 'दही', tags: 'Thick', category: 712, picture: '🥣', price: 48, now: 45, pack: '400 g', veg: true },
  { id: 'klvd-505', name: 'Salted Butter', tags: 'Creamery', category: 712, picture: '🧈', price: 62, pack: '100 g', veg: true },
  { id: 'klvd-506', name: 'Cheddar Slices', tags: '10 slices', category: 712, picture: '🧀', price: 165, now: 149, member: 142, pack: '200 g', veg: true },
  { id: 'klvd-507', name: 'Fresh Paneer', hindi: 'पनीर', tags: 'Soft', category: 712, picture: '🧀', price: 110, now: 99, pack: '200 g', veg: true },
  { id: 'klvd-511', name: 'Whole Wheat Bread', tags: 'Baked today', category: 721, picture: '🍞', price: 55, now: 49, pack: '400 g', veg: true },
  { id: 'klvd-512', name: 'Malabar Parotta', tags: '5 pieces', category: 721, picture: '🫓', price: 85, pack: '5 pieces', veg: true },
  { id: 'klvd-513', name: 'Idli Dosa Batter', tags: 'Stone ground', category: 722, picture: '🥣', price: 95, now: 85, pack: '1 kg', veg: true },
  { id: 'klvd-514', name: 'Butter Cookies', tags: 'Eggless', category: 721, picture: '🍪', price: 120, pack: '200 g', veg: true, stock: 'none' },
  { id: 'klvd-521', name: 'Tomato', hindi: 'टमाटर', tags: 'Hybrid', category: 731, picture: '🍅', price: 34, now: 28, pack: '500 g', veg: true },
  { id: 'klvd-522', name: 'Onion', hindi: 'प्याज़', tags: 'Nashik', category: 731, picture: '🧅', price: 42, now: 36, pack: '1 kg', veg: true },
  { id: 'klvd-523', name: 'Potato', hindi: 'आलू', tags: 'New crop', category: 731, picture: '🥔', price: 38, pack: '1 kg', veg: true },
  { id: 'klvd-524', name: 'Carrot', hindi: 'गाजर', tags: 'Ooty', category: 731, picture: '🥕', price: 45, now: 39, pack: '500 g', veg: true },
  { id: 'klvd-525', name: 'Cucumber', hindi: 'खीरा', tags: 'Crisp', category: 731, picture: '🥒', price: 28, pack: '500 g', veg: true },
  { id: 'klvd-526', name: 'Broccoli', tags: '1 piece', category: 731, picture: '🥦', price: 79, now: 65, pack: '1 piece', veg: true },
  { id: 'klvd-527', name: 'Garlic', hindi: 'लहसुन', tags: 'Peeled', category: 732, picture: '🧄', price: 58, pack: '100 g', veg: true },
  { id: 'klvd-528', name: 'Green Chilli', hindi: 'हरी मिर्च', tags: 'Hot', category: 732, picture: '🌶️', price: 16, pack: '100 g', veg: true },
  { id: 'klvd-529', name: 'Ginger', hindi: 'अदरक', tags: 'Washed', category: 732, picture: '🫚', price: 24, pack: '200 g', veg: true },
  { id: 'klvd-531', name: 'Banana - Robusta', hindi: 'केला', tags: '6 pieces', category: 741, picture: '🍌', price: 52, now: 46, pack: '6 pieces', veg: true },
  { id: 'klvd-532', name: 'Apple - Royal Gala', hindi: 'सेब', tags: 'Imported', category: 741, picture: '🍎', price: 210, now: 185, member: 175, pack: '4 pieces', veg: true },
  { id: 'klvd-533', name: 'Mango - Alphonso', hindi: 'आम', tags: 'Ratnagiri', category: 741, picture: '🥭', price: 480, pack: '6 pieces', veg: true, stock: 'none' },
  { id: 'klvd-534', name: 'Orange - Nagpur', hindi: 'संतरा', tags: 'Sweet', category: 741, picture: '🍊', price: 98, now: 89, pack: '1 kg', veg: true },
  { id: 'klvd-535', name: 'Tender Coconut', tags: '1 piece', category: 741, picture: '🥥', price: 55, pack: '1 piece', veg: true },
  { id: 'klvd-541', name: 'Matta Rice', tags: 'Palakkad', category: 751, picture: '🍚', price: 98, now: 89, pack: '1 kg', veg: true },
  { id: 'klvd-542', name: 'Toor Dal', hindi: 'तूर दाल', tags: 'Unpolished', category: 751, picture: '🫘', price: 185, now: 169, pack: '1 kg', veg: true },
  { id: 'klvd-543', name: 'Sea Salt', tags: 'Iodised', category: 751, picture: '🧂', price: 28, pack: '1 kg', veg: true },
];

export const productData: ProductData[] = [...fish, ...poultry, ...redMeat, ...ready, ...combos, ...market, ...daily];
