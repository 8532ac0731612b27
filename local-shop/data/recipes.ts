export const recipes = [
  {
    id: '31', title: 'Goan prawn curry', product: '1340', by: 'Asha', date: 'March 2026',
    description: '<p>Mild, with coconut.</p>',
    ingredients: '<ul><li>500 g prawns</li><li>1 coconut</li></ul>',
    steps: '<p>Fry the spices, add the coconut milk, then the prawns for four minutes.</p>',
    buy: ['1340', '1620', '1621'],
  },
  {
    id: '32', title: 'Sunday chicken', product: '1401', by: 'Joseph', date: 'June 2026',
    description: '<p>For six, with time to talk.</p>',
    ingredients: '<ul><li>1.5 kg chicken</li><li>Curry masala</li></ul>',
    steps: '<p>Brown the pieces, then simmer for 25 minutes.</p>',
    buy: ['1402', '1621'],
  },
];
