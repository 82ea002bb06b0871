import { Component } from 'preact';
import { ClubBadge } from '../../../core/ui/ClubBadge';
import { useClubColor } from '../../../football/useClubColors';
import pictures from '../pictures.module.css';
import { starText, statusText } from './StarCard';
import styles from './StarTile.module.css';
import type { StarCase } from './starCases';

interface Props {
  one: StarCase;
  /** The star's picture, cut out as far as that is known. */
  photo?: string | null;
  /** Brings the club to the front. */
  onOpen(id: string): void;
}

function Tile({ one, photo, onOpen }: Props) {
  const { club } = one;
  const color = useClubColor(club);
  return (
    <li class={styles.place}>
      <button
        type="button"
        class={styles.tile}
        style={{ '--club': color }}
        onClick={() => onOpen(club.id)}
      >
        <span class={`${pictures.stage} ${styles.photo}`}>
          {photo ? (
            <img loading="lazy" referrerPolicy="no-referrer" src={photo} alt="" />
          ) : (
            <span class="small muted">no photo</span>
          )}
          <span class={styles.crest} aria-hidden="true">
            <ClubBadge src={club.crest} id={club.id} name={club.name} size={36} />
          </span>
        </span>
        <b>{club.name}</b>
        <small class="muted">{starText(one)}</small>
        {one.pick && <small class="muted">{statusText(one)}</small>}
      </button>
    </li>
  );
}

/** One of the clubs that are waiting: a tap brings it to the front. It is only redrawn when it has changed. */
export class StarTile extends Component<Props> {
  private readonly open = (id: string): void => this.props.onOpen(id);

  override shouldComponentUpdate({ one, photo }: Props): boolean {
    return one !== this.props.one || photo !== this.props.photo;
  }

  override render({ one, photo }: Props) {
    return <Tile one={one} photo={photo} onOpen={this.open} />;
  }
}
