/**
 * Recipes of customers. `productId` is the product whose screen lists the recipe. `ingredientIds` contains the IDs of the
 * products to cook it with.
 */
export type RecipeData = {
  /**
   * IDs are strings, like the product IDs below, so compare them with strings: '31' is not equal
   * to the number 31 under ===.
   */
  id: string;
  title: string;
  /**
   * It need not be one of the `ingredientIds`: recipe 32 is listed at product 1401 but is cooked
   * with 1402. Several recipes can share a product, as 31 and 33 do with 1340.
   */
  productId: string;
  /** Files in `pictures/products/`, starting with the title image. */
  photos: string[];
  author: string;
  /**
   * Month and year as text, without a day. Sorting these strings puts 'August 2026' before 'March
   * 2026', so an order by time needs parsing first.
   */
  date: string;
  description: string;
  /**
   * Free text with amounts. The lines don't match `ingredientIds` by position or number: recipe 31
   * has five lines but three IDs.
   */
  ingredients: string[];
  /**
   * The array order is the cooking order, because the texts carry no step numbers.
   */
  steps: string[];
  ingredientIds: string[];
};

/**
 * Each entry has its own ID. The entries are sorted by ID, not by date: October comes before
 * August. Two of them share product 1340, so a search by `productId` has to collect all matches
 * instead of stopping at the first.
 */
export const recipes: RecipeData[] = [
  {
    id: '31', title: 'Goan prawn curry', productId: '1340', photos: ['prawns-cooked', 'prawn-peeled'], author: 'Asha', date: 'March 2026',
    description: 'A mild curry with coconut. Ready in 30 minutes.',
    ingredients: ['500g peeled prawns', '1 coconut, grated', '2 tsp chilli powder', '2 tsp whole spices', 'Salt and lime juice'],
    steps: ['Roast the spices until they are fragrant.', 'Grind them with the coconut and a cup of water.', 'Simmer the paste for 10 minutes.', 'Add the prawns and cook them for 4 minutes. Season with salt and lime juice.'],
    ingredientIds: ['1340', '1620', '1621'],
  },
  {
    id: '32', title: 'Sunday chicken curry', productId: '1401', photos: ['chicken-curry', 'chicken-curry-cut'], author: 'Joseph', date: 'June 2026',
    description: 'A family recipe for six.',
    ingredients: ['1.5kg chicken, curry cut', '4 onions', '6 tomatoes', '1 tbsp whole spices', 'Coriander leaves'],
    steps: ['Fry the chicken pieces until they are brown, and set them aside.', 'Fry the sliced onions until they are dark golden.', 'Add the tomatoes, the spices and the chicken.', 'Cover and simmer for 25 minutes. Serve with coriander leaves.'],
    ingredientIds: ['1402', '1621', '1620'],
  },
  {
    id: '33', title: 'Garlic butter prawns', productId: '1340', photos: ['prawn-peeled', 'garlic'], author: 'Meera', date: 'October 2026',
    description: 'Ready in 5 minutes, in a single pan.',
    ingredients: ['250g peeled prawns', '50g butter', '4 cloves of garlic', 'Black pepper and lemon juice'],
    steps: ['Melt the butter and fry the chopped garlic for a minute.', 'Add the prawns and fry them for 2 minutes on each side.', 'Season with pepper and lemon juice.'],
    ingredientIds: ['1340', '1622'],
  },
  {
    id: '34', title: 'Keema matar', productId: '1510', photos: ['keema-peas', 'goat-mince'], author: 'Farah', date: 'August 2026',
    description: 'My grandmother’s recipe, with half the oil.',
    ingredients: ['450g mutton mince', '200g peas', '2 onions', 'Ginger and garlic', '2 tsp whole spices, ground'],
    steps: ['Fry the chopped onions, ginger and garlic.', 'Add the mince and fry it until all the water is gone.', 'Add the spices, the peas and a cup of water. Simmer for 15 minutes.'],
    ingredientIds: ['1510', '1621', '1620'],
  },
  {
    id: '35', title: 'Masala fried mackerel', productId: '1215', photos: ['fish-cleaned', 'mackerel-whole'], author: 'Ravi', date: 'November 2026',
    description: 'Crisp and spicy, like at the beach.',
    ingredients: ['1kg mackerel', '3 tsp chilli powder', '1 tsp black pepper', 'Lime juice, salt and oil'],
    steps: ['Cut three slits into each side of the fish.', 'Rub in the spices, salt and lime juice, and wait for 20 minutes.', 'Fry for 5 minutes on each side.'],
    ingredientIds: ['1215', '1620', '1622'],
  },
];
