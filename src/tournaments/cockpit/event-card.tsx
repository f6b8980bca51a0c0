import { useOneAction } from "@/loading/use-one-action";
import type { EventCardProps, EventPartProps } from "./event-part";
import { deriveEventState } from "./event-state";
import { ResultsCard } from "./results-card";
import { TodoCard } from "./todo-card";

/** One event of an own tournament: what is to be done in it, or what was played. */
export function EventCard(props: EventCardProps) {
  const { ev, tournament, sharedRows, myId, part, onPatch } = props;
  const { busy, run } = useOneAction();
  const state = deriveEventState(ev, tournament, sharedRows, myId);
  const parts: EventPartProps = {
    ...props,
    state,
    busy,
    patch: (key, change) => run(key, () => onPatch(change)),
  };
  if (part === "record") return <ResultsCard {...parts} />;
  return state.hasTodo ? <TodoCard {...parts} /> : null;
}
