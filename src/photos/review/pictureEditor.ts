import { LOCAL_BACKEND_ORIGIN } from '../../core/database/backendConfig';

export interface PictureEditor {
  name: string;
  address: string;
}

const { VITE_PICTURE_EDITOR_NAME: name, VITE_PICTURE_EDITOR_URL: address } = import.meta.env;

/** The online editor that this deployment uses; on one machine, the backend provides one. Null if there is none. */
export const PICTURE_EDITOR: PictureEditor | null =
  name && address
    ? { name, address }
    : LOCAL_BACKEND_ORIGIN
      ? { name: 'Light Table', address: `${LOCAL_BACKEND_ORIGIN}/editor` }
      : null;
