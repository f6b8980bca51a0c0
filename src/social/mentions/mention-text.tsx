/*
 * Shows a text in which each usable mention is a link to a player's page. The text is cut at its
 * mentions first and long gaps are closed afterwards, piece by piece, because the stored positions
 * count in the unshortened text. The route is made of the named piece without its "@".
 */
import { useRouter } from "expo-router";
import { Text } from "react-native";
import { type TextVariant, Txt } from "@/ui/kit/text";
import { textLink } from "@/ui/primitives/key-press";
import { type Mention, segmente } from "./mentions";

export interface MentionTextProps {
  text: string;
  mentions: readonly Mention[] | null;
  variant?: TextVariant;
  className?: string;
  numberOfLines?: number;
}

/**
 * Matches a line break followed by two or more lines that are empty or hold only blanks: "a\n
 * \n\nb" becomes "a\n\nb", while a single empty line stays.
 */
const BLANK_LINES = /\n(?:[^\S\n]*\n){2,}/g;

/** Text from outside: a thousand empty lines would hide everything below it. */
const withoutGaps = (text: string) => text.replace(BLANK_LINES, "\n\n");

/** A text whose mentions lead to the people they name. */
export function MentionText({
  text,
  mentions,
  variant = "body",
  className,
  numberOfLines,
}: MentionTextProps) {
  const router = useRouter();
  return (
    <Txt variant={variant} className={className} numberOfLines={numberOfLines}>
      {segmente(text, mentions).map((segment, i) =>
        segment.profileId ? (
          <Text
            key={i}
            className="font-manrope-semibold"
            {...textLink(() => router.push(`/player/${encodeURIComponent(segment.text.slice(1))}`))}
          >
            {segment.text}
          </Text>
        ) : (
          withoutGaps(segment.text)
        ),
      )}
    </Txt>
  );
}
