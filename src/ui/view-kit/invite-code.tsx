/*
 * Shows a code in large, selectable type above a button that copies it and then confirms the copy
 * by its icon and label.
 */
import { useState } from "react";
import { useT } from "@/i18n/provider";
import { tellFailure } from "@/loading/tell-failure";
import { copyText } from "@/platform/clipboard";
import { Button } from "../kit/button";
import { Txt } from "../kit/text";

/** A code to be passed on, with a button that copies it. */
export function InviteCode({ code }: { code: string }) {
  const t = useT();
  // Holds the copied code instead of a flag: when `code` changes from "AB" to "CD", the comparison
  // below turns false and the button offers to copy again without any reset.
  const [copied, setCopied] = useState<string | null>(null);
  const isCopied = copied === code;
  const copy = async () => {
    if (await copyText(code)) setCopied(code);
    else await tellFailure(null, t);
  };
  return (
    <>
      <Txt
        variant="display"
        selectable
        numberOfLines={1}
        adjustsFontSizeToFit
        className="text-center"
        style={{ letterSpacing: 3, fontVariant: ["tabular-nums"] }}
      >
        {code}
      </Txt>
      <Button
        variant="outline"
        icon={isCopied ? "check" : "content-copy"}
        label={t(isCopied ? "common.copied" : "share.copy")}
        onPress={() => void copy()}
      />
    </>
  );
}
