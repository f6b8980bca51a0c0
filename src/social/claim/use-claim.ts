/*
 * Runs a claim in two steps: a check looks the code up and fills the preview, then claiming sends
 * the code and either opens the target or says that confirmation is awaited. Both steps trim and
 * upper-case the code first, so " ab12 " counts as "AB12". Each edit drops the preview and both
 * errors, so what is shown belongs to the code in the field.
 */
import { useRouter } from "expo-router";
import { useEffect, useRef, useState } from "react";
import { useT } from "@/i18n/provider";
import { useAction } from "@/loading/use-action";
import { tell } from "@/platform/dialogs";
import { backOr } from "@/ui/view-kit/navigation";
import { useStillHere } from "@/ui/view-kit/use-still-here";
import { claimedTarget } from "./claimed-target";
import { type ClaimPreview, previewClaim, requestClaim } from "./claims";

const SHORTEST_CODE = 4;

const normal = (code: string): string => code.trim().toUpperCase();

/** Takes a claim code, typed or from a link, shows what it would claim and claims it. */
export function useClaim(linkCode: string) {
  const t = useT();
  const router = useRouter();
  const [code, setCode] = useState(linkCode.toUpperCase());
  const [preview, setPreview] = useState<ClaimPreview | null>(null);
  const checking = useAction();
  const claiming = useAction();
  const isStillHere = useStillHere();
  // A ref, because a running check closes over the code of its own render and could not see what
  // was typed meanwhile.
  const latest = useRef(code);

  const type = (typed: string) => {
    latest.current = typed;
    setCode(typed);
    setPreview(null);
    checking.setError(null);
    claiming.setError(null);
  };

  // Takes the code as an argument, since the effect below calls it before the state has the new
  // one. Too short a code, such as " ab1 " with 3 characters left, ends silently.
  const check = (typed: string) => {
    const wanted = normal(typed);
    if (wanted.length < SHORTEST_CODE) return;
    void checking.run(async () => {
      const found = await previewClaim(wanted);
      // The answer is about a code that no longer stands there.
      if (normal(latest.current) !== wanted) return;
      setPreview(found);
      if (!found) checking.setError(t("claim.invalidCode"));
    });
  };

  // The order matters: type puts the new code into latest, without which the answer to check would
  // be dropped as outdated.
  useEffect(() => {
    if (!linkCode) return;
    type(linkCode.toUpperCase());
    check(linkCode);
  }, [linkCode]);

  const claim = () =>
    void claiming.run(async () => {
      const answer = await requestClaim(normal(code));
      if (answer?.status === "confirmed") {
        const target = await claimedTarget(preview);
        if (isStillHere()) router.replace(target);
        return;
      }
      // In a browser, going back would close the message at once.
      await tell(
        t("share.waitingConfirm", { name: preview?.tracker_name ?? "" }),
        undefined,
        t("common.close"),
      );
      if (isStillHere()) backOr(router, "/profile");
    });

  return {
    code,
    type,
    preview,
    error: checking.error ?? claiming.error,
    canCheck: normal(code).length >= SHORTEST_CODE,
    check: () => check(code),
    checking: checking.busy,
    claim,
    claiming: claiming.busy,
  };
}
