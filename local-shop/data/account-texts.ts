/** Pages and texts of the account. Those with tags are HTML. */
export const privacy = `<h2>Your data</h2>
<p>We keep only what we need to deliver your orders: your name, phone number, addresses and past orders.</p>
<h3>What we do with it</h3>
<ul><li>Find the nearest store and guide the rider to your door.</li><li>Suggest products that you may like.</li><li>Refund you when something is wrong with an order.</li></ul>
<h3>What we don't do</h3>
<p>We never sell your data. Your payment details stay with the bank that processes the payment.</p>
<h3>How long</h3>
<p>We keep orders for eight years, as tax law requires. Everything else is deleted 30 days after you delete your account.</p>`;

export const deleteReasons = [
  { id: 1, reason: 'I no longer need the app' },
  { id: 2, reason: 'You do not deliver to my area' },
  { id: 3, reason: 'I get too many messages' },
  { id: 4, reason: 'I have another account' },
  { id: 9, reason: 'Other' },
];

export const accountDeletion = {
  allow: 1,
  reason_header: 'Why do you want to leave?',
  reason_sub_header: 'Your answer helps us improve.',
  feedback_header: 'Anything else?',
  feedback_placeholder: 'Tell us what went wrong',
  delete_note: 'You will also lose your Kelcoins, store credit and active membership.',
  before_delete_msg: 'Are you sure you want to delete your account?',
};

export const faqs = [
  { title: 'When will my order arrive?', body: 'In the delivery slot that you selected, or within 30 to 90 minutes with express delivery. You can follow the rider on the map.' },
  { title: 'Why is the net weight lower than the gross weight?', body: 'We weigh the product before we clean and cut it. The price is based on the gross weight. You can see both weights on the product.' },
  { title: 'Can I return a product?', body: 'Yes. Return it at the door, or report an issue in your order within two days. We refund you the way you paid, or instantly as store credit.' },
  { title: 'How do I cancel an order?', body: 'Open it under "Orders" and tap "Cancel Order". You can cancel until the order is delivered.' },
  { title: 'What are Kelcoins?', body: 'Coins that you get for orders, invitations and correct predictions. You can use them to pay for your next order.' },
  { title: 'Is the meat halal?', body: 'Yes, all of it. Tap the "Nothing added" banner to see the certificates.' },
  { title: 'Do you freeze fish?', body: 'No. Our fresh fish is kept on ice from the boat to your door. Frozen products are clearly marked.' },
];

export const terms = `<h2>Terms</h2>
<ol><li><b>Orders.</b> Your order is placed when you see the order number. If a product is sold out, we will call you.</li>
<li><b>Prices</b> include all taxes. Your cart shows the order amount for free delivery.</li>
<li><b>Weights.</b> Fish and meat are cut by hand: the weight may differ by up to 5%.</li>
<li><b>Delivery.</b> Please be at home during your delivery slot. If we cannot reach you after two calls, the order goes back to the store.</li>
<li><b>Returns.</b> If a product is not good, we refund it in full.</li></ol>`;

export const sellers = `<h2>Our sellers</h2>
<p><b>Kelvaro Foods Private Limited</b><br />1 Lake Road, Bengaluru 560038<br />Food licence 11226999000123</p>
<p><b>Green Basket Growers</b>, for fruit and vegetables<br />14 Market Yard, Bengaluru 560022<br />Food licence 11226999000456</p>`;

export const recipeTerms = `<p>Send us your recipe with a photo. Recipes are published under your first name and remain yours.</p>`;

export const languages = ['English', 'Hindi', 'Kannada', 'Malayalam', 'Tamil', 'Telugu', 'Bengali', 'Marathi', 'Arabic', 'Other'];
/** The home towns that a customer can select. The list is short enough to fit on the screen of a phone. */
export const homeTowns = ['Bengaluru', 'Chennai', 'Hyderabad', 'Kochi', 'Mumbai', 'Dubai', 'Other'];
