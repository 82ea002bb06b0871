import type { SquadPlayer } from '../../../domain/clubs/squads';

/** A squad player as the desk shows him, `photo` being the picture that people see. */
export interface DeskPlayer extends SquadPlayer {
  /** His team's key. */
  teamId: string;
  clubName: string;
  crest?: string;
}
