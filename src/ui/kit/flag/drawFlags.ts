import type { ReactNode } from 'react';
import { createElement, Fragment } from 'react';
import { zorvanExtra } from '../zorvanExtra';

const FLAG = /([\u{1F1E6}-\u{1F1FF}]{2}|\u{1F3DF})/u;

const Flag = zorvanExtra(async () => (await import('./Flag')).Flag);

/** A text with drawings in place of its flags and stadiums: no font that the client ships has them, and few devices do. */
export function drawFlags(text: string): ReactNode {
  // The flags come at each second place, because the pattern has a group.
  const parts = text.split(FLAG).map((part, place) => (place % 2 === 1 ? createElement(Flag, { emoji: part }) : part));
  return parts.length > 1 ? createElement(Fragment, null, ...parts) : text;
}
