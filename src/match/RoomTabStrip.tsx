import type { ComponentChildren } from 'preact';
import { useEffect, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { afterPaint } from '../core/loading/afterPaint';
import { glide } from '../core/page/glide';
import { turnTabs } from '../core/ui/turnTabs';
import styles from './RoomTabStrip.module.css';

interface Props<Id extends string> {
  tabs: readonly (readonly [id: Id, label: string, mark?: ComponentChildren])[];
  tab: Id;
  onPick(id: Id): void;
  label?: string;
}

/** Anything less isn't hidden content, only rounding. */
const SLACK = 4;

/** Tabs in a row that scrolls when it is too long, and fades out where there are more. */
export function RoomTabStrip<Id extends string>(props: Props<Id>) {
  const { tabs, onPick, label = 'Room sections' } = props;
  const [touched, touch] = useState<Id | null>(null);
  const tab = touched ?? props.tab;
  /** The tab itself responds at once, and what it opens follows: a slow phone takes a while to draw that. */
  const pick = (id: Id): void => {
    touch(id);
    afterPaint(() => {
      onPick(id);
      touch(last => (last === id ? null : last));
    });
  };
  const strip = useRef<HTMLDivElement>(null);
  const [hidden, setHidden] = useState({ start: false, end: false });

  const measure = (): void => {
    const { scrollLeft, clientWidth, scrollWidth } = strip.current!;
    const offset = Math.abs(scrollLeft);
    const start = offset > SLACK;
    const end = offset + clientWidth < scrollWidth - SLACK;
    setHidden(old => (old.start === start && old.end === end ? old : { start, end }));
  };
  useLayoutEffect(() => {
    // Its first call comes right after the frame's own layout, so nothing is laid out twice.
    const sizes = new ResizeObserver(measure);
    sizes.observe(strip.current!);
    return () => sizes.disconnect();
  }, [tabs.length]);
  useEffect(() => {
    const box = strip.current!.getBoundingClientRect();
    const button = strip.current!.querySelector('[aria-selected="true"]')?.getBoundingClientRect();
    if (!button) return;
    const overhang = Math.max(0, button.right - box.right) + Math.min(0, button.left - box.left);
    if (overhang) strip.current!.scrollBy?.({ left: overhang, behavior: glide() });
  }, [tab]);

  return (
    <div
      ref={strip}
      class={styles.strip}
      role="tablist"
      aria-label={label}
      data-more-before={hidden.start || undefined}
      data-more-after={hidden.end || undefined}
      onScroll={measure}
      onKeyDown={turnTabs}
    >
      {tabs.map(([id, text, mark]) => (
        <button
          key={id}
          type="button"
          role="tab"
          aria-selected={id === tab}
          tabIndex={id === tab ? 0 : -1}
          onClick={() => pick(id)}
        >
          {text}
          {mark}
        </button>
      ))}
    </div>
  );
}
