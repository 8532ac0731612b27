import { Buffer } from 'node:buffer';

import { priceText } from '../money';
import type { OrderWithPurchase } from './list';

const LINE = 18;
const TOP = 780;
const LEFT = 56;
const RIGHT = 430;
const BOLD_SIZE = 16;

/**
 * Escapes a text for the PDF. Replaces letters outside ASCII by "?", because the built-in font of PDF readers has no
 * Hindi letters, for example.
 */
const escapePdfText = (text: string) => text.replaceAll(/[^\u0020-\u007e]/g, '?').replaceAll(/[\\()]/g, '\\$&');

type Row = [label: string, amount?: string];

function rowsOf({ purchase, order }: OrderWithPurchase, address: string): Row[] {
  const text = (amount: number) => priceText(purchase.country, amount);
  const { discount, delivery, surcharge, total } = order.totals;
  return [
    [`Invoice for order #${order.number}`],
    [new Date(purchase.placedAt).toLocaleDateString('en-GB', { day: 'numeric', month: 'long', year: 'numeric' })],
    [''],
    ...address.split('\n').map((line): Row => [line]),
    [''],
    ...order.items.map(({ name, qty, price }): Row => [`${qty} x ${name}`, text(price)]),
    [''],
    ...(discount ? [['Discount', `-${text(discount)}`] as Row] : []),
    ['Delivery', text(delivery + surcharge)],
    ['Total', text(total)],
  ];
}

/** Creates a PDF of one page, without a library. */
export function invoicePdf(order: OrderWithPurchase, address: string): Uint8Array<ArrayBuffer> {
  const commands = rowsOf(order, address).flatMap(([label, amount], index) => {
    const y = TOP - index * LINE;
    const size = index === 0 ? BOLD_SIZE : 11;
    const at = (x: number, text: string) => `BT /F1 ${size} Tf ${x} ${y} Td (${escapePdfText(text)}) Tj ET`;
    return [at(LEFT, label), ...(amount ? [at(RIGHT, amount)] : [])];
  });
  const content = commands.join('\n');
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Resources << /Font << /F1 4 0 R >> >> /Contents 5 0 R >>',
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
  ];
  let file = '%PDF-1.4\n';
  const offsets = objects.map((object, index) => {
    const offset = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(offset).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${offsets.join('')}`;
  return new Uint8Array(
    Buffer.from(`${file}${table}trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`),
  );
}
