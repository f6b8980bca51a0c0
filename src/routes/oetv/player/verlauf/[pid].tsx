export { OetvSpielerVerlauf as default } from "@/players/rating-history/rating-history";
