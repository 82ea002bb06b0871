import type { ComponentChildren, TargetedMouseEvent } from 'preact';

interface Props {
  /** Such as `clubs/57` or `predict?m=345`. */
  to: string;
  class?: string;
  'aria-label'?: string;
  onClick?(event: TargetedMouseEvent<HTMLAnchorElement>): void;
  children: ComponentChildren;
}

export function PageLink({ to, children, ...rest }: Props) {
  return (
    <a {...rest} href={`#/${to}`}>
      {children}
    </a>
  );
}
