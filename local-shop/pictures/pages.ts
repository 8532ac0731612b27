/*
 * Builds small HTML pages for the website from a path. The path is looked up first among the fixed
 * texts, then, without its `.html` ending, among the banners and last among the products, so an
 * earlier match hides a later one. What matches goes through one shared layout, which puts the
 * texts and a picture into the same frame. A path that matches nothing gives undefined, which
 * leaves the answer to the caller.
 */
import { bannerPictures } from '../data/banners';
import { products } from '../products';
import { photoUrl, productImageUrl } from './image-urls';
import { escaped } from './svg';

/** Static pages of the website, by path. */
const pages: Record<string, { photo: string; title: string; text: string[] }> = {
  'antibioticfree/chicken.html': {
    photo: 'chicken-drumsticks',
    title: 'Chicken: free of antibiotics',
    text: ['We test every batch for 47 antibiotics.', 'Latest report: no residues found.'],
  },
  'antibioticfree/fish.html': {
    photo: 'red-mullet-on-ice',
    title: 'Fish: free of chemicals',
    text: ['We test every batch for formalin, ammonia and heavy metals.', 'Latest report: no residues found.'],
  },
  'antibioticfree/meat.html': {
    photo: 'beef-cubes',
    title: 'Meat: free of antibiotics',
    text: ['Our mutton and beef come from farms that we inspect every month.', 'Latest report: no residues found.'],
  },
  'antibioticfree/marinated.html': {
    photo: 'chicken-pan-fried',
    title: 'Marinated: no artificial colours',
    text: ['We only use spices, herbs and oil.'],
  },
  'antibioticfree/groceries.html': {
    photo: 'capsicum-mixed',
    title: 'Groceries: tested for pesticides',
    text: ['An independent laboratory tests samples every week.'],
  },
  'halal/ae/index.html': {
    photo: 'goat-curry-cut',
    title: 'Halal certificate',
    text: ['All our meat is halal certified.'],
  },
  'klv-orvane/tnc.html': {
    photo: 'prawns-cooked',
    title: 'Orvane: terms',
    text: [
      'Your plan starts when you pay for it and does not renew automatically.',
      'Free delivery is valid on orders of INR199 or more.',
      'Member prices are valid on products that show a member price.',
    ],
  },
  'klv-orvane/tnc-ae.html': {
    photo: 'prawns-cooked',
    title: 'Orvane: terms',
    text: [
      'Your plan starts when you pay for it and does not renew automatically.',
      'Free delivery and member prices are valid in all cities where we deliver.',
    ],
  },
  'wallet-faq.html': {
    photo: 'chicken-curry-rice',
    title: 'Kelcoins: questions',
    text: [
      'How do I get them? For orders, invitations and correct predictions.',
      'What can I do with them? Use them to pay for your next order.',
      'How long do they last? 180 days.',
    ],
  },
  'invite.html': {
    photo: 'chicken-biryani',
    title: 'Your friend has invited you',
    text: ['Enter the mobile number of your friend when you sign up. You both get Kelcoins.'],
  },
};

/**
 * The title and the paragraphs are plain text and are escaped here, so callers must not pass
 * markup or text that is already escaped. `imageUrl` goes into the attribute as it is and must
 * already be fit for it.
 */
function layout(title: string, text: string[], imageUrl?: string): string {
  // Without a URL the image is left out altogether, because an empty `src` would show as a broken
  // picture.
  const image = imageUrl ? `<img src="${imageUrl}" alt="">` : '';
  return (
    `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><title>${escaped(title)}</title>` +
    '<style>body{margin:0 auto;max-width:480px;padding:16px 20px 48px;font:16px/1.6 system-ui,sans-serif;color:#333;background:#f5f9f5}img{width:100%;border-radius:12px}h1{font-size:24px;line-height:1.3;color:#3c8031}#backBtn{color:#7755a2}</style>' +
    `<a id="backBtn" href="javascript:history.back()">Back</a>${image}<h1>${escaped(title)}</h1>${text.map((each) => `<p>${escaped(each)}</p>`).join('')}</html>`
  );
}

/** Returns the page at a path: a static page, or the page of a banner or a product. */
export function webPage(path: string): string | undefined {
  // A plain lookup would also find what objects inherit, such as `constructor`, and return
  // something that isn't a page.
  const staticPage = Object.hasOwn(pages, path) ? pages[path] : undefined;
  if (staticPage) return layout(staticPage.title, staticPage.text, photoUrl('', staticPage.photo));
  // Banners and products are found by their bare name: `some-offer.html` is compared as
  // `some-offer`.
  const name = path.replace(/\.html$/, '');
  const banner = bannerPictures.find((each) => each.name === name);
  // `name` equals the name of a known banner here, so no other text from the path gets into the
  // image URL.
  if (banner) return layout(banner.title, [banner.subtitle], `/pictures/banners/${name}.svg`);
  const product = products.find(({ urlKey }) => urlKey === name);
  // If no product has this key, `product` is undefined and so is the result.
  return product && layout(product.name, ['Order it in the Kelvaro app.'], productImageUrl('', product.id));
}
