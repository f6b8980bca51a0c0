export { NotAvailable as default } from "@/shell/not-available";
