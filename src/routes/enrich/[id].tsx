export { Enrich as default } from "@/social/enrich/enrich";
