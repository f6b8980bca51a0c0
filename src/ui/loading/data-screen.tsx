import type { ReactNode } from "react";
import { alleWidgetsNeuLaden } from "@/loading/use-focus-reload";
import type { Load } from "@/loading/use-load";
import type { WorldGate } from "@/session/world/use-welt-tor";
import { DetailScreen, type DetailScreenProps } from "../view-kit/detail-screen";
import { Skelett, SkelettKarte } from "../view-kit/skeleton";
import { WeltGesperrt } from "../world/world-locked";
import { WhenSlow } from "./last-read";
import { LoadError } from "./load-error";
import { useZiehen } from "./use-ziehen";

export interface DataScreenProps<T> extends Omit<DetailScreenProps, "refreshControl" | "children"> {
  load: Omit<Load<T>, "change" | "reload"> & { reload: () => unknown };
  /** Of a screen that belongs to one world; give `useLoad` no key until it is open. */
  gate?: WorldGate;
  /** Stands in for the content while nothing is known yet. */
  placeholder?: ReactNode;
  errorTitle?: string;
  errorBody?: string;
  /** What is known without an answer. Stands below the error, and below the placeholder on a bad connection. */
  lastRead?: ReactNode;
  /** What is known stays when a newer load fails; otherwise the error takes its place. */
  keepsOld?: boolean;
  /** Nothing old is shown while it is loaded again. */
  hidesOld?: boolean;
  children: (data: T) => ReactNode;
}

/** A detail screen around what it loads: gate, placeholder, error with retry, content, pull-to-refresh. */
export function DataScreen<T>({
  load: { data, failed, loading, reload },
  gate,
  placeholder = <CardPlaceholder />,
  errorTitle,
  errorBody,
  lastRead,
  keepsOld = false,
  hidesOld = false,
  scroll,
  footer,
  children,
  ...frame
}: DataScreenProps<T>) {
  const pull = useZiehen(alleWidgetsNeuLaden);
  if (gate && !gate.bereit) {
    return (
      <DetailScreen {...frame}>
        <WeltGesperrt laedt={!gate.gesperrt} fallback={frame.fallback} />
      </DetailScreen>
    );
  }
  if (failed && !(keepsOld && data !== undefined)) {
    return (
      <DetailScreen {...frame} scroll={!!lastRead}>
        <LoadError title={errorTitle} body={errorBody} onRetry={reload} inline={!!lastRead} />
        {lastRead}
      </DetailScreen>
    );
  }
  if (data === undefined || (hidesOld && loading)) {
    return (
      <DetailScreen {...frame}>
        {placeholder}
        {lastRead ? <WhenSlow>{lastRead}</WhenSlow> : null}
      </DetailScreen>
    );
  }
  return (
    <DetailScreen {...frame} scroll={scroll} footer={footer} refreshControl={pull}>
      {children(data)}
    </DetailScreen>
  );
}

function CardPlaceholder() {
  return (
    <Skelett>
      <SkelettKarte hoehe={96} />
      <SkelettKarte hoehe={160} radius="panel" />
      <SkelettKarte hoehe={96} />
    </Skelett>
  );
}
