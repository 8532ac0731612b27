/** What a banner says and shows. Its picture is drawn from this; where a press leads stands beside its use. */
export type BannerPicture = {
  /** Part of the address: pictures/banners/<name>.svg */
  name: string;
  title: string;
  line: string;
  emoji: string;
  colors: [string, string];
  /** Width and height in the picture. */
  size: [number, number];
};

const wide: [number, number] = [800, 400];
const strip: [number, number] = [900, 300];
const card: [number, number] = [400, 400];
const story: [number, number] = [720, 1280];

export const bannerPictures: BannerPicture[] = [
  { name: 'fresh-catch', title: 'Fresh catch', line: 'Landed this morning', emoji: '🐟', colors: ['#0E6BA8', '#7FD1E8'], size: wide },
  { name: 'chicken-week', title: 'Chicken week', line: 'Up to 20% off every cut', emoji: '🍗', colors: ['#C8553D', '#F6C177'], size: wide },
  { name: 'party-packs', title: 'Party packs', line: 'Combos for a full table', emoji: '🎉', colors: ['#5B2A86', '#E08DAC'], size: wide },
  { name: 'breakfast', title: 'Breakfast, sorted', line: 'Milk, eggs and bread by 7 AM', emoji: '🥛', colors: ['#2F6F4F', '#CFE8A9'], size: wide },

  { name: 'free-delivery', title: 'Free delivery', line: 'On your first three orders', emoji: '🛵', colors: ['#3A3D98', '#A7B5F5'], size: strip },
  { name: 'orvane-offer', title: 'Orvane', line: 'Free delivery and member prices', emoji: '👑', colors: ['#471F76', '#D4AF37'], size: strip },
  { name: 'clean-promise', title: 'Nothing added', line: 'No antibiotics, no ice burn', emoji: '🌿', colors: ['#1F7A5C', '#BFE3D0'], size: strip },
  { name: 'refer-a-friend', title: 'Bring a friend', line: 'Kelcoins for both of you', emoji: '🎁', colors: ['#B23A6F', '#F7C6D9'], size: strip },

  { name: 'prawns', title: 'Prawns', line: 'Peeled and cleaned', emoji: '🦐', colors: ['#E76F51', '#FBE0C3'], size: card },
  { name: 'steaks', title: 'Steaks', line: 'Cut to order', emoji: '🥩', colors: ['#9B2226', '#F2B5A7'], size: card },
  { name: 'marinades', title: 'Marinades', line: 'Ready in 15 minutes', emoji: '🌶️', colors: ['#BB3E03', '#FFD6A5'], size: card },
  { name: 'eggs', title: 'Eggs', line: 'From free-run hens', emoji: '🥚', colors: ['#8D6B3F', '#F7E7CE'], size: card },

  { name: 'story-harbour', title: 'From the harbour', line: 'Bought at 4 AM, cleaned by 7', emoji: '🎣', colors: ['#023E7D', '#90E0EF'], size: story },
  { name: 'story-kitchen', title: 'Chef’s tip', line: 'Rest the steak, then slice', emoji: '🍳', colors: ['#6A040F', '#FFBA08'], size: story },
  { name: 'story-market', title: 'In season', line: 'Pomfret and king prawns', emoji: '🦞', colors: ['#005F73', '#E9D8A6'], size: story },

  { name: 'home-special', title: 'Good food, close by', line: 'Fresh fish, meat and groceries', emoji: '🧺', colors: ['#471F76', '#8E5BC0'], size: [800, 480] },
  { name: 'winter-sale', title: 'Winter sale', line: 'Ends on Sunday night', emoji: '❄️', colors: ['#14507A', '#CDEBFA'], size: [800, 800] },
  { name: 'intro-deals', title: 'Today’s deals', line: 'Until midnight', emoji: '🔥', colors: ['#C1121F', '#FDF0D5'], size: [360, 560] },
  { name: 'landing', title: 'Fresh to your door', line: 'Fish, meat and groceries', emoji: '🐠', colors: ['#471F76', '#F3D1F4'], size: [800, 1600] },
  { name: 'daily-store', title: 'KLV Daily', line: 'Order by 10 PM, delivered by 7 AM', emoji: '🥬', colors: ['#386641', '#D8F3DC'], size: strip },
];
