import { PageLink } from './PageLink';

/** A person's name, which leads to their profile. */
export function PersonLink({ name, class: className }: { name: string; class?: string }) {
  return (
    <PageLink to={`profile/${encodeURIComponent(name)}`} class={className}>
      <bdi>{name}</bdi>
    </PageLink>
  );
}
