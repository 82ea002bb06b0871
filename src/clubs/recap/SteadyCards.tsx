import { Component, type ComponentChildren, createRef } from 'preact';

interface Props {
  class?: string;
  /** What the cards show. While it is the same list, nothing is measured. */
  rows: readonly unknown[];
  children: ComponentChildren;
}

interface Anchor {
  card: Element;
  top: number;
}

/**
 * New cards above don't move the ones on the screen, since a thumb may be on its way to one. Most browsers see to
 * that by themselves, but not at the top of a page.
 */
export class SteadyCards extends Component<Props> {
  list = createRef<HTMLDivElement>();

  getSnapshotBeforeUpdate({ rows }: Props): Anchor | null {
    if (rows === this.props.rows) return null;
    for (const card of this.list.current?.querySelectorAll('article') ?? []) {
      const { top, bottom } = card.getBoundingClientRect();
      if (bottom > 0 && top < window.innerHeight) return { card, top };
    }
    return null;
  }

  componentDidUpdate(_: Props, __: unknown, anchor: Anchor | null): void {
    if (!anchor?.card.isConnected) return;
    const moved = anchor.card.getBoundingClientRect().top - anchor.top;
    if (moved) window.scrollBy({ top: moved, behavior: 'instant' });
  }

  render({ class: className, children }: Props) {
    return (
      <div ref={this.list} class={className} style={{ overflowAnchor: 'none' }}>
        {children}
      </div>
    );
  }
}
