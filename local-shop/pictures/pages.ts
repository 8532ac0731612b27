import { bannerPictures } from '../data/banners';
import { items } from '../shelf';
import { productAddress } from './addresses';
import { escaped } from './svg';

/** Plain pages that the app opens in its web view, by their path. */
const pages: Record<string, { title: string; text: string[] }> = {
  'antibioticfree/chicken.html': { title: 'Chicken: free of antibiotics', text: ['Each batch is tested for 47 residues before it is cut.', 'Last report: nothing found.'] },
  'antibioticfree/fish.html': { title: 'Fish: free of chemicals', text: ['Tested for formalin, ammonia and heavy metals at the harbour.', 'Last report: nothing found.'] },
  'antibioticfree/meat.html': { title: 'Meat: free of antibiotics', text: ['Goat and lamb from farms that we visit each month.', 'Last report: nothing found.'] },
  'antibioticfree/marinated.html': { title: 'Marinated: no colours added', text: ['Spices from the mill, oil from the press, nothing else.'] },
  'antibioticfree/groceries.html': { title: 'Groceries: tested for pesticides', text: ['Every week, from three shelves that the laboratory chooses.'] },
  'halal/ae/index.html': { title: 'Halal certificate', text: ['All meat is halal, from the farm to the packing table.'] },
  'klv-orvane/tnc.html': {
    title: 'Orvane: terms',
    text: ['A plan begins with its payment and ends by itself.', 'Free delivery holds for orders of INR199 and more.', 'Member prices hold for the goods that show one.'],
  },
  'klv-orvane/tnc-ae.html': {
    title: 'Orvane: terms',
    text: ['A plan begins with its payment and ends by itself.', 'Free delivery and member prices hold in all cities that we serve.'],
  },
  'wallet-faq.html': {
    title: 'Kelcoins: questions',
    text: ['How do I get them? With each delivered order.', 'What are they worth? One Kelcoin takes one rupee off an order.', 'How long do they last? Ninety days.'],
  },
  'invite.html': { title: 'A friend invites you', text: ['Order within a week: Kelcoins for both of you.'] },
};

function layout(title: string, text: string[], picture?: string): string {
  const image = picture ? `<img src="${picture}" alt="">` : '';
  return (
    `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width,initial-scale=1"><title>${escaped(title)}</title>` +
    '<style>body{margin:0 auto;max-width:480px;padding:16px 20px 48px;font:16px/1.6 system-ui,sans-serif;color:#333;background:#f5f9f5}img{width:100%;border-radius:12px}h1{font-size:24px;line-height:1.3;color:#3c8031}#backBtn{color:#7755a2}</style>' +
    `<a id="backBtn" href="javascript:history.back()">Back</a>${image}<h1>${escaped(title)}</h1>${text.map((each) => `<p>${escaped(each)}</p>`).join('')}</html>`
  );
}

/** Fixed pages, and one for each banner and each product under its own name. */
export function page(path: string): string | undefined {
  const fixed = Object.hasOwn(pages, path) ? pages[path] : undefined;
  if (fixed) return layout(fixed.title, fixed.text);
  const name = path.replace(/\.html$/, '');
  const banner = bannerPictures.find((each) => each.name === name);
  if (banner) return layout(banner.title, [banner.line], `/pictures/banners/${name}.svg`);
  const product = items.find(({ urlKey }) => urlKey === name);
  return product && layout(product.name, ['Fresh at your door: order it in the Kelvaro app.'], productAddress('', product.id));
}
