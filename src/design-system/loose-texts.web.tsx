import { Children, type ReactNode } from 'react';

const isText = (child: ReactNode) => typeof child === 'string' || typeof child === 'number';
const isElement = (child: ReactNode) => child !== null && typeof child === 'object';

/**
 * A browser that translates the page puts elements of its own in place of its texts. React then looks in vain for those
 * that stand loose beside others: the page breaks, or keeps old sums. What is alone in its element always changes.
 */
export function holdLooseTexts(children: ReactNode): ReactNode {
  if (!Array.isArray(children)) return children;
  if (!children.some(isElement)) return children.filter(isText).join('');
  return Children.map(children as ReactNode[], (child) => (isText(child) ? <span>{child}</span> : child));
}
