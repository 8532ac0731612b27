/** The content of a banner image. The link target is defined where the banner is used. */
export type BannerPicture = {
  /** Part of the URL: pictures/banners/<name>.svg */
  name: string;
  title: string;
  subtitle: string;
  /** Files in `pictures/products/`. The first photo is the largest one in the banner. */
  photos: string[];
  /** Background and accent colour. */
  colors: [string, string];
  button?: string;
  /** True if the space to the right of the button stays free for the customer's own promo code, which the app adds. */
  hasPromoCode?: true;
  /** The text of a round badge, with a large first word: "20% OFF". */
  badge?: string;
  /** Width and height of the image. */
  size: [number, number];
  /** The height at the top that stays empty, because the app's header covers it. */
  headroom?: number;
};

const wide: [number, number] = [800, 400];
const strip: [number, number] = [900, 300];
const card: [number, number] = [400, 400];
const poster: [number, number] = [400, 500];
const story: [number, number] = [720, 1280];

const SEA = '#0B4F6C';
const EMBER = '#8C2F1B';
const LEAF = '#23612F';
const PLUM = '#471F76';
const CREAM = '#FFF1DC';
const GOLD = '#FFC145';
const CORAL = '#FF7A59';
const LIME = '#C7E36B';

export const bannerPictures: BannerPicture[] = [
  { name: 'fresh-catch', title: 'Fresh fish', subtitle: 'Cleaned and cut for you', photos: ['salmon-fillet', 'lemon'], colors: [SEA, GOLD], button: 'Order now', size: wide },
  { name: 'chicken-week', title: 'Chicken week', subtitle: 'Save on every cut, from curry cut to wings', photos: ['butter-chicken', 'naan'], colors: [EMBER, GOLD], button: 'See all cuts', size: wide },
  { name: 'party-packs', title: 'Party packs', subtitle: 'Save on combos for the whole family', photos: ['prawns-cooked', 'lime'], colors: [PLUM, CORAL], button: 'See combos', size: wide },
  { name: 'breakfast', title: 'Breakfast, sorted', subtitle: 'Milk, eggs and bread, delivered in the morning', photos: ['eggs-basket', 'milk'], colors: [CREAM, CORAL], button: 'Shop now', size: wide },
  { name: 'ready-meals', title: 'Dinner in minutes', subtitle: 'Freshly cooked. Just heat and eat', photos: ['chicken-curry-rice', 'coriander-leaves'], colors: [LEAF, GOLD], button: 'Choose a meal', size: wide },
  { name: 'predict', title: 'Predict and win', subtitle: 'Three matches a day. Win Kelcoins', photos: ['chicken-pan-fried'], colors: ['#12355B', LIME], button: 'Play now', size: wide },

  { name: 'free-delivery', title: 'Free delivery', subtitle: 'On your first three orders', photos: ['chicken-biryani'], colors: [LEAF, LIME], size: strip },
  { name: 'orvane-offer', title: 'Join Orvane', subtitle: 'Free delivery and cashback', photos: ['beef-t-bone'], colors: [PLUM, GOLD], size: strip },
  { name: 'orvane-member', title: 'Member prices', subtitle: 'Cashback on selected products', photos: ['goat-curry-cut'], colors: [PLUM, GOLD], size: strip },
  { name: 'clean-promise', title: 'Nothing added', subtitle: 'No antibiotics, no chemicals', photos: ['red-mullet-on-ice'], colors: [SEA, LIME], size: strip },
  { name: 'refer-a-friend', title: 'Invite a friend', subtitle: 'You both get Kelcoins', photos: ['chicken-curry'], colors: [EMBER, GOLD], size: strip },
  { name: 'fish-curry-recipe', title: 'Goan prawn curry', subtitle: 'See the recipe and shop the ingredients', photos: ['prawns-cooked'], colors: [CREAM, CORAL], size: strip },
  { name: 'daily-store', title: 'KLV Daily', subtitle: 'Order by 10 PM, delivered in the morning', photos: ['capsicum-mixed'], colors: [LEAF, LIME], size: strip },

  { name: 'prawns', title: 'Prawns', subtitle: 'Peeled, whole or cooked', photos: ['prawns-cooked'], colors: ['#2A0F08', CORAL], size: card },
  { name: 'steaks', title: 'Steaks', subtitle: 'Thick cuts for the grill', photos: ['beef-t-bone'], colors: ['#1C0B0B', CORAL], badge: 'NEW cut', size: card },
  { name: 'curries', title: 'Curries', subtitle: 'Heat and eat', photos: ['butter-chicken'], colors: ['#2B1206', GOLD], size: card },
  { name: 'eggs', title: 'Eggs', subtitle: 'Farm fresh', photos: ['eggs-basket'], colors: ['#23190C', GOLD], size: card },

  { name: 'grill-night', title: 'Grill night', subtitle: 'Steaks, wings and kebabs', photos: ['beef-tomahawk'], colors: [EMBER, GOLD], size: poster },
  { name: 'sea-side', title: 'Fresh from the sea', subtitle: 'The catch of this morning', photos: ['sea-bream-whole'], colors: [SEA, LIME], size: poster },
  { name: 'green-week', title: 'Go green', subtitle: 'Fresh vegetables and herbs', photos: ['spinach'], colors: [LEAF, LIME], size: poster },

  { name: 'story-harbour', title: 'From the harbour', subtitle: 'Bought at 4 AM, cleaned by 7 AM', photos: ['red-mullet-on-ice', 'mackerel-whole', 'lemon'], colors: [SEA, GOLD], button: 'See the catch', size: story },
  { name: 'story-kitchen', title: 'Let your steak rest', subtitle: 'Wait five minutes, then slice it against the grain', photos: ['beef-t-bone', 'garlic', 'black-pepper'], colors: [EMBER, GOLD], button: 'See steaks', size: story },
  { name: 'story-market', title: 'In season', subtitle: 'Pomegranates, oranges and more', photos: ['pomegranate', 'orange', 'apple'], colors: [CREAM, CORAL], button: 'See fruits', size: story },

  { name: 'home-special', title: 'Fresh food, delivered', subtitle: 'Fish, meat and groceries', photos: ['chicken-curry', 'lime'], colors: ['#2F6B27', GOLD], size: [800, 660], headroom: 260 },
  { name: 'winter-sale', title: 'Winter sale', subtitle: 'Save on fish and meat until Sunday', photos: ['prawns-cooked'], colors: ['#0A2A3A', GOLD], badge: 'SALE now', size: [800, 800] },
  { name: 'intro-deals', title: 'Today only', subtitle: 'Offers end at midnight', photos: ['chicken-rice'], colors: [EMBER, GOLD], size: [360, 560] },
  { name: 'landing', title: 'Fresh to your door', subtitle: 'Fish, meat and groceries', photos: ['salmon-fillet', 'butter-chicken', 'capsicum-mixed'], colors: ['#2F6B27', GOLD], size: [800, 1600] },
  { name: 'daily-promo', title: 'Breakfast at your door', subtitle: 'Order milk, bread, eggs and fruit by 10 PM. We deliver in the morning', photos: ['sourdough-loaf', 'milk', 'banana'], colors: [LEAF, GOLD], button: 'Shop now', hasPromoCode: true, size: [720, 1560] },
];
