import { useLayoutEffect, useRef } from 'preact/hooks';
import { RoomTabStrip } from '../match/RoomTabStrip';
import styles from './SectionTabs.module.css';

interface Props<Id extends string> {
  tabs: readonly (readonly [id: Id, label: string])[];
  tab: Id;
  onPick(id: Id): void;
  label: string;
}

/** The tabs under a page's head, in --club-text. They stay in sight, and each section begins at its top. */
export function SectionTabs<Id extends string>(props: Props<Id>) {
  const top = useRef<HTMLDivElement>(null);
  const last = useRef(props.tab);
  useLayoutEffect(() => {
    if (last.current === props.tab) return;
    last.current = props.tab;
    if (top.current!.getBoundingClientRect().top < 0) top.current!.scrollIntoView();
  }, [props.tab]);
  return (
    <>
      <div ref={top} class={styles.top} />
      <div class={styles.notch} />
      <div class={styles.tabs}>
        <RoomTabStrip {...props} />
      </div>
    </>
  );
}
