import { useLayoutEffect, useRef } from 'preact/hooks';
import './FitTitle.css';

/** Shares of the full size: first on one line, then on several. */
const ONE_LINE = [0.94, 0.9, 0.86, 0.82, 0.78];
const SEVERAL_LINES = [0.9, 0.85, 0.8, 0.75, 0.7, 0.65, 0.6, 0.55, 0.5];

/** Gives the title the largest size at which it stays whole in its box. */
export const fitText = (title: HTMLElement | null | undefined): void => {
  if (!title) return;
  title.classList.remove('wrap', 'brk');
  title.style.fontSize = '';
  const fits = (): boolean => title.scrollWidth <= title.clientWidth + 1;
  if (!title.clientWidth || fits()) return;
  const full = Number.parseFloat(getComputedStyle(title).fontSize) || 16;
  const fitsAt = (share: number): boolean => {
    title.style.fontSize = `${(full * share).toFixed(2)}px`;
    return fits();
  };
  if (ONE_LINE.some(fitsAt)) return;
  title.classList.add('wrap');
  if (!SEVERAL_LINES.some(fitsAt)) title.classList.add('brk');
};

/** Fits again whenever the width of the banner around the title changes. */
const watchBanner = (title: HTMLElement): (() => void) => {
  const banner = title.parentElement?.parentElement;
  if (!banner || typeof ResizeObserver === 'undefined') return () => {};
  let width = -1;
  let frame = 0;
  const sizes = new ResizeObserver(() => {
    // Fitting the title changes the banner's height, so only the width counts.
    if (banner.clientWidth === width) return;
    const isFirst = width < 0;
    width = banner.clientWidth;
    // The first call comes right after the layout, when measuring costs nothing.
    if (isFirst) return fitText(title);
    cancelAnimationFrame(frame);
    frame = requestAnimationFrame(() => fitText(title));
  });
  sizes.observe(banner);
  return () => {
    cancelAnimationFrame(frame);
    sizes.disconnect();
  };
};

export function FitTitle({ text }: { text: string }) {
  const title = useRef<HTMLElement>(null);

  const isFirst = useRef(true);
  useLayoutEffect(() => {
    if (!isFirst.current) fitText(title.current);
    isFirst.current = false;
  }, [text]);

  useLayoutEffect(() => {
    let isShown = true;
    const stop = watchBanner(title.current!);
    // The display face is wider than its fallback. Waiting for it triggers a layout, so that happens a frame later.
    const frame = requestAnimationFrame(() => {
      document.fonts?.ready.then(
        () => isShown && fitText(title.current),
        () => {},
      );
    });
    return () => {
      isShown = false;
      cancelAnimationFrame(frame);
      stop();
    };
  }, []);

  return (
    <b class="rv-name" ref={title}>
      <span>{text}</span>
    </b>
  );
}
