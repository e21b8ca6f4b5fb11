/*
 * Sorts agents by preferred name and filters them by a query. Both searches compare normalised
 * text and differ only in the test they apply to it.
 */
import { comparable } from '@/base/comparable';
import { Agent } from './agent';

const sortName = (agent: Agent) => Agent.getPreferredName({ agent }).toLowerCase();

/** By name, in place. */
export const sortAgents = <Kind extends Agent>({ agents }: { agents: Kind[] }): Kind[] => {
  // Computes each name once instead of at every comparison.
  const names = new Map(agents.map((agent) => [agent, sortName(agent)]));
  return agents.sort((a, b) => {
    const [first = '', second = ''] = [names.get(a), names.get(b)];
    return first < second ? -1 : Number(first > second);
  });
};

/**
 * The full name comes first, so for a named agent `prefixSearch` matches the start of the name,
 * not of a number.
 */
const searchText = ({ fullName, phoneNumbers, emails }: Agent) =>
  comparable(
    [
      fullName?.trim() ?? '',
      ...(phoneNumbers ?? []).map((phone) => phone.phoneNumber ?? phone),
      ...(emails ?? []).map((email) => email.email ?? email),
    ].join(' '),
  );

/**
 * A blank query returns the given array itself, so sorting that result in place reorders the
 * caller's list.
 */
const searchBy =
  (fits: (text: string, query: string) => boolean) =>
  <Kind extends Agent>({ agents, query }: { agents: Kind[]; query?: string | null }): Kind[] =>
    query?.trim() ? agents.filter((agent) => fits(searchText(agent), comparable(query))) : agents;

/** Those whose name, numbers or addresses hold the query anywhere. */
export const suffixSearch = searchBy((text, query) => text.includes(query));
export const prefixSearch = searchBy((text, query) => text.startsWith(query));
