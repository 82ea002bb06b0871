import type { ComponentChildren } from 'preact';

interface Props {
  href: string | undefined;
  class?: string;
  children: ComponentChildren;
}

/** A link that leaves the app. It vouches for nothing there, and the other page learns nothing about this one. */
export function OutsideLink(props: Props) {
  return (
    <a {...props} target="_blank" rel="noopener noreferrer nofollow" referrerPolicy="no-referrer" />
  );
}
