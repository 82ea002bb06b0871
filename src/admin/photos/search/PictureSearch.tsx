/*
 * Lets an editor search for a player's picture in one of two sources and pick a hit. The form
 * calls `searchPictures` with the chosen source and the typed text, and `result` moves from idle
 * through loading to either a list or an error. `note` carries the words for the screen, from the
 * source or from the error. A chosen picture goes out through `onUse`; storing it is the caller's
 * work.
 */
import { useState } from 'preact/hooks';
import { ActionButton } from '../../../core/ui/ActionButton';
import { Chips } from '../../../core/ui/Chips';
import { OutsideLink } from '../../../core/ui/OutsideLink';
import type { SquadPlayer } from '../../../domain/clubs/squads';
import pictures from '../pictures.module.css';
import {
  type FetchJson,
  type FoundPicture,
  PICTURE_SOURCES,
  type PictureSource,
  pictureSearchLinks,
  searchPictures,
} from './pictureSources';

interface Props {
  player: Pick<SquadPlayer, 'name'>;
  club: string;
  /** Stores the chosen picture. */
  onUse(link: string): Promise<unknown>;
  /** Reads the media library's answers. */
  fetchJson?: FetchJson;
}

/**
 * A list means that a search has finished. An empty list is therefore different from 'idle', and
 * only the list leads to the "Nothing found" text.
 */
type Result = 'idle' | 'loading' | 'error' | readonly FoundPicture[];

/** Looks for a player's picture outside the app. */
export function PictureSearch({ player, club, onUse, fetchJson }: Props) {
  const [source, setSource] = useState<PictureSource>('football');
  // The name is only the starting text. It is not read again on later renders, so what the editor
  // types stays.
  const [text, type] = useState(player.name);
  const [result, show] = useState<Result>('idle');
  const [note, say] = useState('');
  // The words 'idle', 'loading' and 'error' also have a length, so they must not reach the check
  // that draws the grid.
  const list = typeof result === 'string' ? [] : result;

  const search = async (): Promise<void> => {
    show('loading');
    say('');
    try {
      // Source and text are those of the render in which the form was sent; typing on while the
      // search runs does not change it.
      const found = await searchPictures(source, text, club, fetchJson);
      show(found.list);
      say(found.note);
    } catch (error) {
      show('error');
      // The message is shown as it is, so whatever `searchPictures` throws must be worded for
      // people.
      say((error as Error).message);
    }
  };

  return (
    <section class={pictures.search} aria-label="Picture search">
      <Chips
        label="Search where"
        options={PICTURE_SOURCES}
        value={source}
        disabled={result === 'loading'}
        onChoose={id => {
          // Another source does not start a search. It clears the old hits and note, which would
          // otherwise stand under the wrong source.
          setSource(id);
          show('idle');
          say('');
        }}
      />
      <form
        class={pictures.line}
        onSubmit={event => {
          event.preventDefault();
          // One search at a time: together with the disabled source chips this keeps a slow
          // earlier answer from overwriting a later one. `search` catches its own errors, so its
          // promise can be dropped.
          if (result !== 'loading') void search();
        }}
      >
        <input
          class="input"
          type="search"
          aria-label="Search pictures"
          value={text}
          onInput={event => type(event.currentTarget.value)}
        />
        <button type="submit" class="btn" disabled={result === 'loading'}>
          {result === 'loading' ? 'Searching…' : 'Search'}
        </button>
      </form>
      <p class="small muted">
        Best for the web: open Google Images, copy the picture, then press 📋 Paste in the editor.
        The background comes off automatically.{' '}
        {pictureSearchLinks(player.name, club).map(([label, address], place) => (
          <span key={label}>
            {place > 0 && ' · '}
            <OutsideLink href={address}>{label}</OutsideLink>
          </span>
        ))}
      </p>
      <p role="status" class={result === 'error' ? 'error-text' : ''}>
        {note ||
          (typeof result !== 'string' &&
            !result.length &&
            'Nothing found. Try a shorter name, the club, or another source.')}
      </p>
      {list.length > 0 && (
        <ul class={pictures.grid}>
          {list.map(({ url, thumb, title, license, author }) => (
            <li key={url}>
              <img loading="lazy" referrerPolicy="no-referrer" src={thumb} alt={title} />
              <span class="small">{author ? `${license} · ${author}` : license}</span>
              <ActionButton
                class="btn small"
                // Begins with the words on the button: that is what people say who control the page by voice.
                aria-label={`Use this picture: ${title}`}
                onAct={() => onUse(url)}
              >
                Use this
              </ActionButton>
            </li>
          ))}
        </ul>
      )}
    </section>
  );
}
