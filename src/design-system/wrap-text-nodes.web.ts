import { Children, Fragment, createElement, isValidElement, type ReactNode } from 'react';

const isText = (child: ReactNode) => typeof child === 'string' || typeof child === 'number';
const isElement = (child: ReactNode) => child !== null && typeof child === 'object';

function wrap(child: ReactNode): ReactNode {
  if (isText(child)) return createElement('span', null, child);
  const isGroup = isValidElement<{ children?: ReactNode }>(child) && child.type === Fragment;
  return isGroup ? Children.map(child.props.children, wrap) : child;
}

/**
 * Wraps a text in a <span> if it has elements beside it. Joins texts that only have other texts beside them.
 * When a browser translates the page, it replaces text nodes with its own elements. React then fails to update a text that
 * has siblings: it crashes, or keeps showing an old amount. A text that is alone in its element always updates.
 */
export function wrapTextNodes(children: ReactNode): ReactNode {
  if (isText(children)) return children;
  if (!Array.isArray(children)) return wrap(children);
  return children.some(isElement) ? Children.map(children as ReactNode[], wrap) : children.filter(isText).join('');
}
