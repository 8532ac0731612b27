import type { CountryCode } from '../world/places';

export const privacy = `<h2>Your data</h2>
<p>We only keep what we need to deliver your orders: your name, phone number, addresses and past orders.</p>
<h3>How we use it</h3>
<ul><li>To find the nearest store and to guide the rider to your door.</li><li>To suggest products that you may like.</li><li>To refund you if something is wrong with an order.</li></ul>
<h3>What we don't do</h3>
<p>We never sell your data. Your payment details stay with the bank that processes the payment.</p>
<h3>How long we keep it</h3>
<p>We keep orders for eight years, as the tax law requires. We delete everything else 30 days after you delete your account.</p>`;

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
  { title: 'When will my order arrive?', body: 'In the delivery slot that you selected, or within 30 to 90 minutes with express delivery. You can follow your rider on the map.' },
  { title: 'What is the difference between gross and net weight?', body: 'The gross weight is the weight before we clean and cut the product, and the price is based on it. The net weight is what you get.' },
  { title: 'Can I return a product?', body: 'Yes. Return it to the rider, or report an issue with your order within two days. We refund your payment, or you get store credit immediately.' },
  { title: 'How do I cancel an order?', body: 'Open the order and tap "Cancel Order". If the order is already on its way, tap "Need help" instead.' },
  { title: 'What are Kelcoins?', body: 'You get Kelcoins for orders, invitations and correct predictions. Use them to pay for your next order.' },
  { title: 'Is the meat halal?', body: 'Yes, all our meat is halal certified.' },
  { title: 'Is the fish frozen?', body: 'No. Our fish is kept on ice from the boat to your door.' },
];

export const terms = `<h2>Terms</h2>
<ol><li><b>Orders.</b> Your order is placed when you see the order number. If a product is sold out, we will call you.</li>
<li><b>Prices</b> include all taxes. Your cart shows how much more to add for free delivery.</li>
<li><b>Weights.</b> We cut fish and meat by hand, so the weight may differ by up to 5%.</li>
<li><b>Delivery.</b> Please be at home during your delivery slot. If we cannot reach you after two calls, the order goes back to the store.</li>
<li><b>Returns.</b> If you are not happy with a product, we refund it in full.</li></ol>`;

export const sellers: Record<CountryCode, string> = {
  IN: `<h2>Our sellers</h2>
<p><b>Kelvaro Foods Private Limited</b><br />14, 100 Feet Road, Indiranagar, Bengaluru 560038<br />FSSAI licence 11226999000123</p>
<p><b>Green Basket Growers</b> (fruits and vegetables)<br />14, Market Yard, Bengaluru 560022<br />FSSAI licence 11226999000456</p>`,
  AE: `<h2>Our sellers</h2>
<p><b>Kelvaro Foods LLC</b><br />14, Al Barsha Road, Al Barsha, Dubai<br />Trade licence 999123</p>`,
  OM: `<h2>Our sellers</h2>
<p><b>Kelvaro Foods LLC</b><br />14, Al Khuwair Street, Al Khuwair, Muscat<br />Commercial registration 9991234</p>`,
};

export const recipeTerms = `<p>Send us your recipe with a photo of the dish. Recipes are published under your first name, and you keep all rights.</p>`;

export const languages = ['English', 'Hindi', 'Kannada', 'Malayalam', 'Tamil', 'Telugu', 'Bengali', 'Marathi', 'Arabic', 'Other'];
export const homeTowns = ['Bengaluru', 'Chennai', 'Hyderabad', 'Kochi', 'Mumbai', 'Dubai', 'Other'];
