import type { IncomingMessage } from 'node:http';
import type { Accounts } from '../accounts/accounts';
import type { Blobs } from '../base/blobs';
import type { Caller, Role } from '../database/caller';
import type { Database } from '../database/database';
import type { RehearseWrite } from '../database/rehearseWrite';
import type { InTurn } from '../database/turns';
import type { Counts } from '../jobs/counts';
import type { Leaderboard } from '../jobs/leaderboard';
import type { VideosRead } from '../jobs/upkeep';
import type { FindPictures } from '../pictures/foundPictures';
import type { Push } from '../push/push';
import type { Tables } from '../tables/tables';

/** What the endpoints work on. */
export interface ApiWorld {
  database: Database;
  rehearseWrite: RehearseWrite;
  inTurn: InTurn;
  accounts: Accounts;
  push: Push;
  tables: Tables;
  leaderboard: Leaderboard;
  counts: Counts;
  /** Devices that are connected to the database. */
  connections(): number;
  /** Game time in ms. */
  clock(): number;
  /** The backend's own address, such as `http://localhost:3000`. */
  origin: string;
  /** Network address of the device that asks. */
  deviceOf(request: IncomingMessage): string;
  /** Folder of the built page. */
  pageFolder: string;
  /** Where everything is kept. */
  dataDir: string;
  blobs: Blobs;
  findPictures: FindPictures;
  /** Reads what the channels of the video site show; missing where no football is played. */
  fetchVideos?(): Promise<VideosRead>;
}

export interface Call {
  request: Request;
  /** The JSON that came along; empty for a GET, and where bytes are taken. */
  body: Readonly<Record<string, unknown>>;
  query: URLSearchParams;
  /** Whoever the token names; null when there is none. */
  caller: Caller | null;
  /** Network address of the device. */
  address: string;
  /** Game time in ms. */
  arrivedAt: number;
}

export interface Endpoint {
  method: 'GET' | 'POST' | 'PUT';
  path: string;
  /** all: everybody · in: signed in · owner, or holders of a role. Without `who`, everybody. */
  who?: 'all' | 'in' | 'owner' | Role;
  /** Longest body, in bytes, where the JSON is always short. */
  maxJson?: number;
  /** The body is a file of at most this many bytes, and stays in the request. */
  maxBytes?: number;
  /** Why the file may not come, said before its first byte is read; null lets it in. */
  refuseFile?(request: Request): Promise<Response | null>;
  /** Banned people get their answer from the endpoint itself. */
  answersBanned?: boolean;
  answer(call: Call): Response | Promise<Response>;
}

/** Makes the endpoints of one file; what they remember between calls lives as long as the backend. */
export type MakeEndpoints = (world: ApiWorld) => readonly Endpoint[];

export const bearerToken = (request: Request): string | undefined =>
  /^Bearer +(\S+)$/i.exec(request.headers.get('Authorization') ?? '')?.[1];

export const reply = (body: unknown, status = 200): Response => Response.json(body, { status });

export const refuse = (status: number, error: string): Response =>
  reply({ ok: false, error }, status);
