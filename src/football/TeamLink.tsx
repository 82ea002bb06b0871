import type { ComponentChildren } from 'preact';
import { PageLink } from '../core/ui/PageLink';

interface Props {
  /** Without one, the content is shown unlinked. */
  id?: number | string | null;
  name?: string | null;
  /** Lets a dialog close behind the person who leaves it. */
  onGo?(): void;
  className?: string;
  children?: ComponentChildren;
}

/** Leads from a crest, a name or a table cell to the club's page. */
export function TeamLink({ id, name = '', onGo, className = '', children }: Props) {
  if (id === undefined || id === null || id === '') return <>{children}</>;
  return (
    <PageLink
      to={`clubs/${encodeURIComponent(id)}`}
      class={`team-link ${className}`.trim()}
      aria-label={name ? `Open ${name} club page` : undefined}
      onClick={event => {
        // The row around it opens the match.
        event.stopPropagation();
        onGo?.();
      }}
    >
      {children}
    </PageLink>
  );
}
