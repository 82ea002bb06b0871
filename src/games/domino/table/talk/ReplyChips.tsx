import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { DominoBanter } from '../../talk/catalogue';
import { botLang } from '../settings/choices';
import type { TableDesk } from '../tableState';
import { DominoI18n, t } from '../texts/i18n';
import { makeRoomForBubbles, openEnds } from './bubbles';
import { overlapsAny } from './placeBubble';
import { replyIds } from './replyIds';

interface Props {
  desk: TableDesk;
  chips: NonNullable<TableDesk['state']['pendingChips']>;
}

const GAP = 8;

/** The answers lie over the foot of the board, and move up where they would cover an open end. */
const clearEnds = (desk: TableDesk, bar: HTMLElement): void => {
  bar.style.translate = '';
  const { x, y, width, height } = bar.getBoundingClientRect();
  let top = y;
  for (const end of openEnds(desk).sort((one, other) => other.y - one.y)) {
    if (overlapsAny({ x, y: top, width, height }, [end])) top = end.y - GAP - height;
  }
  if (top !== y) bar.style.translate = `0 ${top - y}px`;
};

/** What can be answered with one tap. */
export function ReplyChips({ desk, chips }: Props) {
  // The bar that shows the time left goes on from where it was, however often the table is drawn.
  const [ran] = useState(() => `${chips.at - Date.now()}ms`);
  const bar = useRef<HTMLFieldSetElement>(null);
  useLayoutEffect(() => {
    clearEnds(desk, bar.current!);
    makeRoomForBubbles(desk);
  });
  const lang = botLang.eff;
  const close = (): void => {
    desk.state.pendingChips = null;
    desk.draw();
  };
  const answer = (id: string): void => {
    close();
    void desk.sendCommand({ type: 'emote', id });
  };
  return (
    <fieldset ref={bar} class="dm-chips" aria-label={t('quick_reply')} style={{ '--ran': ran }}>
      <div class="row" dir={DominoI18n.isRtl(lang) ? 'rtl' : 'ltr'} lang={lang}>
        {replyIds(chips, DominoBanter.CHIP_TONES, DominoBanter.CHIP_VARIANTS).map(id => (
          <button key={id} type="button" class={`tone-${id[2]}`} onClick={() => answer(id)}>
            {t(`e_${id}`, undefined, lang)}
          </button>
        ))}
      </div>
      <button type="button" class="x" aria-label={t('close_x')} onClick={close}>
        ×
      </button>
    </fieldset>
  );
}
