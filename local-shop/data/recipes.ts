/**
 * Recipes of customers. `product` is the ID of the product whose screen lists the recipe. `buy` contains the IDs of the
 * products to cook it with.
 */
export type RecipeData = {
  id: string;
  title: string;
  productId: string;
  /** Files in `pictures/products/`, starting with the dish. */
  photos: string[];
  author: string;
  date: string;
  description: string;
  ingredients: string[];
  steps: string[];
  ingredientIds: string[];
};

export const recipes: RecipeData[] = [
  {
    id: '31', title: 'Goan prawn curry', productId: '1340', photos: ['prawns-cooked', 'prawn-peeled'], author: 'Asha', date: 'March 2026',
    description: 'Mild, with coconut, and ready before the rice is.',
    ingredients: ['500g prawns, peeled', '1 coconut, grated', '2 tsp chilli powder', '1 tsp whole spices', 'Salt and lime'],
    steps: ['Roast the spices until they smell of more than themselves.', 'Grind them with the coconut and a cup of water.', 'Simmer for ten minutes.', 'Add the prawns for four minutes, no longer.'],
    ingredientIds: ['1340', '1620', '1621'],
  },
  {
    id: '32', title: 'Sunday chicken', productId: '1401', photos: ['chicken-curry', 'chicken-curry-cut'], author: 'Joseph', date: 'June 2026',
    description: 'For six, with time to talk.',
    ingredients: ['1.5kg chicken, curry cut', '4 onions', '6 tomatoes', 'Whole spices', 'Coriander leaves'],
    steps: ['Brown the pieces in two rounds.', 'Fry the onions until they are nearly too dark.', 'Add tomatoes and spices, then the chicken.', 'Cover and simmer for 25 minutes.'],
    ingredientIds: ['1402', '1621', '1620'],
  },
  {
    id: '33', title: 'Garlic butter prawns', productId: '1340', photos: ['prawn-peeled', 'garlic'], author: 'Meera', date: 'October 2026',
    description: 'Five minutes, one pan.',
    ingredients: ['250g prawns', '50g butter', '4 cloves of garlic', 'Chilli, lemon'],
    steps: ['Melt the butter with the garlic.', 'Turn the heat up, add the prawns, turn them once.', 'Lemon, and to the table.'],
    ingredientIds: ['1340', '1622'],
  },
  {
    id: '34', title: 'Mutton keema with peas', productId: '1510', photos: ['keema-peas', 'goat-mince'], author: 'Farah', date: 'August 2026',
    description: 'My grandmother’s, with half the oil.',
    ingredients: ['450g goat mince', '200g peas', '2 onions', 'Ginger and garlic', 'Whole spices'],
    steps: ['Fry onions, ginger and garlic.', 'Add the mince and break it up until no water is left.', 'Spices, peas, a cup of water, fifteen minutes.'],
    ingredientIds: ['1510', '1621', '1620'],
  },
  {
    id: '35', title: 'Mackerel in the pan', productId: '1215', photos: ['fish-cleaned', 'mackerel-whole'], author: 'Ravi', date: 'November 2026',
    description: 'As we eat it on the beach.',
    ingredients: ['1kg mackerel', '3 tsp chilli powder', '1 tsp pepper', 'Lime, salt, oil'],
    steps: ['Cut three slits into each side.', 'Rub in spice and lime, wait for twenty minutes.', 'Fry for five minutes a side.'],
    ingredientIds: ['1215', '1620', '1622'],
  },
];
