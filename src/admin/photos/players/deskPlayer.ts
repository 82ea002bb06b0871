import type { SquadPlayer } from '../../../domain/clubs/squads';

/** A squad player as shown on the desk; `photo` is the picture that people see. */
export interface DeskPlayer extends SquadPlayer {
  /** The team's key. */
  teamId: string;
  clubName: string;
  crest?: string;
}
