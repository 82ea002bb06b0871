const HASH_BYTES = 16;

const inHex = (byte: number): string => byte.toString(16).padStart(2, '0');

/** The first half of a text's SHA-256. */
export const shortHash = async (text: string): Promise<string> => {
  const hash = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(text));
  return Array.from(new Uint8Array(hash, 0, HASH_BYTES), inHex).join('');
};

/** The id under which a device with the Android app is recorded; a browser's is the hash of its address. */
export const tokenId = (token: string): Promise<string> => shortHash(`fcm:${token}`);
