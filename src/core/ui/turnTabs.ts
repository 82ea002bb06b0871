import type { TargetedKeyboardEvent } from 'preact';

/** Within a list of tabs, the arrow keys, Home and End open the others; the Tab key only stops at the open one. */
export const turnTabs = (event: TargetedKeyboardEvent<HTMLElement>): void => {
  // With another key held down they belong to the browser, for example for "Back".
  if (event.altKey || event.metaKey || event.ctrlKey) return;
  const tabs = [...event.currentTarget.querySelectorAll<HTMLElement>('[role="tab"]')];
  const at = tabs.indexOf(event.target as HTMLElement);
  const places: Record<string, number> = {
    ArrowLeft: at - 1,
    ArrowRight: (at + 1) % tabs.length,
    Home: 0,
    End: -1,
  };
  const tab = at >= 0 && tabs.at(places[event.key] ?? at);
  if (!tab || tab === event.target) return;
  event.preventDefault();
  tab.focus();
  tab.click();
};
