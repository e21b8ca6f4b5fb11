import { ClassId, ITEM_TYPE_ENUM } from '@/base/enums';
import type { Agent } from '@/models/agent';
import { suffixSearch } from '@/models/agentSearch';
import type { Contact } from '@/models/contact';
import { isrlUtils } from '@/models/isrl';

const MAX_COLLABORATORS = 10;

const idOf = ({ isrl }: Agent) => isrlUtils.toString(isrl);

/** Each once, and none of `others`. */
const besides = <Kind extends Agent>(agents: readonly Kind[], others: readonly Agent[]) => {
  const seen = new Set(others.map(idOf));
  return agents.filter((agent) => !seen.has(idOf(agent)) && seen.add(idOf(agent)));
};

const isUser = ({ isrl }: Agent) => isrl?.classId === ClassId.USER;

/** A contact with an account carries its user, or has been replaced by it. */
const usersAmong = (contacts: readonly Contact[]) =>
  contacts.map((contact): Agent => contact.user ?? contact).filter(isUser);

interface Sources {
  suggested?: readonly Agent[];
  contacts?: readonly Contact[];
  query: string;
}

/** Who is offered in the To-field. Of the contacts, only those with an account. */
export const findRecipients = (sources: Sources, recipients: readonly Agent[]) => {
  const { suggested = [], contacts = [], query } = sources;
  const people = suggested.filter(({ isrl }) => isrl?.classId !== ClassId.MACHINE);
  return {
    suggestions: suffixSearch({ agents: besides(people, recipients), query }),
    contacts: suffixSearch({ agents: besides(usersAmong(contacts), [...suggested, ...recipients]), query }),
  };
};

export const findCollaborators = ({ suggested = [], contacts = [], query }: Sources) => {
  const agents = besides([...suggested.filter(isUser), ...usersAmong(contacts)], []);
  return suffixSearch({ agents, query }).slice(0, MAX_COLLABORATORS);
};

interface Hit {
  user: Agent;
  itemType: ITEM_TYPE_ENUM;
  collaborators?: readonly Agent[];
}

/** Whose photos stand for a hit. A discussion shows whom the user talks to, if anybody. */
export const facesOf = ({ user, itemType, collaborators = [] }: Hit) =>
  itemType === ITEM_TYPE_ENUM.DISCUSSION && collaborators.length > 1
    ? besides(collaborators, [user])
    : collaborators.map((agent) => (idOf(agent) === idOf(user) ? user : agent));
