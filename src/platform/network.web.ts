/**
 * Answers from the browser's own online flag, where anything but a plain false counts as online,
 * and turns its two window events into true and false.
 */
export const wasOnline = (): boolean => navigator.onLine !== false;
export const networkOnline = async (): Promise<boolean> => wasOnline();

export function onNetworkChange(listener: (online: boolean) => void): () => void {
  const online = () => listener(true);
  const offline = () => listener(false);
  window.addEventListener("online", online);
  window.addEventListener("offline", offline);
  return () => {
    window.removeEventListener("online", online);
    window.removeEventListener("offline", offline);
  };
}
