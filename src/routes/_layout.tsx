import "../global.css";

export { ErrorBoundary } from "@/shell/start/error-boundary";
export { RootLayout as default } from "@/shell/start/root-layout";
