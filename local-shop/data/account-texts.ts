/** Pages and texts of the account. Those with tags are HTML. */
export const privacy = `<h2>Your data</h2>
<p>We keep what we need to bring your food: your name, your number, your addresses and what you ordered.</p>
<h3>What we do with it</h3>
<ul><li>Find the nearest store, and a rider who finds your door.</li><li>Show you what you like to cook with.</li><li>Give your money back when something was not right.</li></ul>
<h3>What we don't do</h3>
<p>We sell it to nobody. Payment data stays with the bank that took the payment.</p>
<h3>How long</h3>
<p>Orders stay for eight years, since the tax office asks for them. All else goes 30 days after you delete your account.</p>`;

export const deleteReasons = [
  { id: 1, reason: 'I no longer need the app' },
  { id: 2, reason: 'You do not deliver where I live now' },
  { id: 3, reason: 'I get too many messages' },
  { id: 4, reason: 'I have another account' },
  { id: 9, reason: 'Other' },
];

export const deletion = {
  allow: 1,
  reason_header: 'Why do you want to leave?',
  reason_sub_header: 'It helps us to do better.',
  feedback_header: 'Anything else?',
  feedback_placeholder: 'Tell us what went wrong',
  delete_note: 'Kelcoins, store credit and a running membership go with the account.',
  before_delete_msg: 'Do you really want to delete your account?',
};

export const questions = [
  { title: 'When will my order arrive?', body: 'In the slot that you chose, or within 30 to 90 minutes from the stores that deliver at once. You can follow the rider on the map.' },
  { title: 'Why is the net weight lower than the gross weight?', body: 'We weigh first, then clean and cut. The price goes by the first weight; both stand on the card.' },
  { title: 'Can I return what I do not like?', body: 'Yes. Hand it back at the door, or report it in your order within two days. The money comes back the way it was paid, or at once as store credit.' },
  { title: 'How do I cancel an order?', body: 'Open it under "Orders" and press "Cancel Order". That works until the store has begun to pack.' },
  { title: 'What are Kelcoins?', body: 'Thanks for ordering, inviting and guessing right. Each one takes one off an order.' },
  { title: 'Is the meat halal?', body: 'All of it. The certificates open with the picture "Nothing added" above our fish.' },
  { title: 'Do you freeze fish?', body: 'Never. It lies on ice from the boat to your door. What is sold frozen says so on its card.' },
];

export const terms = `<h2>Terms</h2>
<ol><li><b>Orders.</b> An order is placed when you see its number. If something has run out by then, we call you.</li>
<li><b>Prices</b> include all taxes. Delivery is free from the amount that the cart shows.</li>
<li><b>Weights.</b> Fish and meat are cut by hand: a piece may weigh five in a hundred more or less than ordered.</li>
<li><b>Delivery.</b> Somebody must be at home in the chosen slot. After two calls the order goes back to the store.</li>
<li><b>Returns.</b> What is not good is paid back in full.</li></ol>`;

export const sellers = `<h2>Who sells to you</h2>
<p><b>Kelvaro Foods Private Limited</b><br />1 Lake Road, Bengaluru 560038<br />Food licence 11226999000123</p>
<p><b>Green Basket Growers</b>, for fruit and vegetables<br />14 Market Yard, Bengaluru 560022<br />Food licence 11226999000456</p>`;

export const recipeTerms = `<p>Send us what you cook, with a picture. Recipes are published under your first name, and stay yours.</p>`;

export const languages = ['English', 'Hindi', 'Kannada', 'Malayalam', 'Tamil', 'Telugu', 'Bengali', 'Marathi', 'Arabic', 'Other'];
/** Short enough for a phone to show the whole list. */
export const homeTowns = ['Bengaluru', 'Chennai', 'Hyderabad', 'Kochi', 'Mumbai', 'Dubai', 'Other'];
