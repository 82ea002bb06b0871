import type { TeamArt } from '../../domain/clubs/footballRecords';

export interface Cover {
  src: string;
  /** A picture that an editor framed, or a provider's narrow banner; others can be cropped anywhere. */
  kind?: 'uploaded' | 'banner';
}

export const coverOf = (uploaded: string | null, art: TeamArt | null): Cover | null => {
  if (uploaded) return { src: uploaded, kind: 'uploaded' };
  const picture = art?.fanart[0] ?? art?.stadiumPhoto;
  if (picture) return { src: picture };
  return art?.banner ? { src: art.banner, kind: 'banner' } : null;
};
