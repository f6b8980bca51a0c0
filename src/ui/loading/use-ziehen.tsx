import { type ReactElement, useState } from "react";
import { RefreshControl, type RefreshControlProps } from "react-native";
import { useGlas } from "../theme/theme";

/** The pull-to-refresh of a scrolling screen. Its wheel turns until `reload` has ended, well or not. */
export function useZiehen(reload: () => Promise<unknown>): ReactElement<RefreshControlProps> {
  const { ink } = useGlas();
  const [isRunning, setRunning] = useState(false);
  const onRefresh = () => {
    setRunning(true);
    const end = () => setRunning(false);
    reload().then(end, end);
  };
  return <RefreshControl refreshing={isRunning} onRefresh={onRefresh} tintColor={ink} />;
}
