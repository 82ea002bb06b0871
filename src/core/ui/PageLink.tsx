import type { ComponentChildren, TargetedMouseEvent } from 'preact';

/** The pages that this release has; without word from the shell, all of them. */
let built: ReadonlySet<string> | null = null;

export const announcePages = (ids: Iterable<string>): void => {
  built = new Set(ids);
};

export const hasPage = (id: string): boolean => built?.has(id) ?? true;

interface Props {
  /** Such as `clubs/57` or `predict?m=345`. */
  to: string;
  /** Without the page, the content stands there unlinked, not nothing. */
  orPlain?: boolean;
  class?: string;
  'aria-label'?: string;
  onClick?(event: TargetedMouseEvent<HTMLAnchorElement>): void;
  children: ComponentChildren;
}

/** A link to a page of the app, where that page is built. */
export function PageLink({ to, orPlain, children, ...rest }: Props) {
  if (hasPage(to.split(/[/?]/, 1)[0]!)) {
    return (
      <a {...rest} href={`#/${to}`}>
        {children}
      </a>
    );
  }
  return orPlain ? <span class={rest.class}>{children}</span> : null;
}
