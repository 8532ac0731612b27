import { Children, Fragment, createElement, isValidElement, type ReactNode } from 'react';

const isText = (child: ReactNode) => typeof child === 'string' || typeof child === 'number';
const isElement = (child: ReactNode) => child !== null && typeof child === 'object';

function hold(child: ReactNode): ReactNode {
  if (isText(child)) return createElement('span', null, child);
  const isGroup = isValidElement<{ children?: ReactNode }>(child) && child.type === Fragment;
  return isGroup ? Children.map(child.props.children, hold) : child;
}

/**
 * A browser that translates the page puts elements of its own in place of its texts. React then looks in vain for those
 * that stand loose beside others: the page breaks, or keeps old sums. What is alone in its element always changes.
 */
export function holdLooseTexts(children: ReactNode): ReactNode {
  if (isText(children)) return children;
  if (!Array.isArray(children)) return hold(children);
  return children.some(isElement) ? Children.map(children as ReactNode[], hold) : children.filter(isText).join('');
}
