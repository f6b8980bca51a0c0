/*
 * Asks for name and member number, looks for the matching GLTA player and links the account once
 * the user has confirmed. `submit` leads through it: find, ask, link. The finding and the linking
 * each run inside `step`, which shows the button as busy and turns a failure into a message, while
 * the question in between runs outside it. Without a session nothing is looked up; name and number
 * are put aside for later instead.
 */
import { useRef, useState } from "react";
import { type TextInput, type TextInputProps, View } from "react-native";
import { type GltaLinkCandidate, gltaLinkVerify, setMyGltaLink } from "@/federation/glta/link";
import { useT } from "@/i18n/provider";
import { confirm } from "@/platform/dialogs";
import { useAppWorld } from "@/session/app-world";
import { saveDeferredGltaLink } from "@/session/deferred";
import { useAuth } from "@/session/use-auth";
import { Button } from "@/ui/kit/button";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";
import { Txt } from "@/ui/kit/text";
import { fehlerArt, LINK_PROBLEM_TEXTS, type LinkProblem } from "./link-problem";
import { namensVarianten, nameTeilen, vollerName } from "./player-names";

export interface GltaLinkFormProps {
  /** Without the introduction. */
  compact?: boolean;
  /**
   * The initial values fill the fields when the form is first mounted; later changes to them are
   * not taken over.
   */
  initialName?: string;
  initialMemberId?: string;
  onLinked?: (name: string) => void;
  /** Someone without an account has left name and number for later. */
  onGuestDeferred?: () => void;
}

/**
 * Tries the spellings one at a time and stops at the first that fits, so their order is an order
 * of preference. An error ends the search at once and is not taken for a missing player.
 */
async function findPlayer(names: readonly string[], memberId: string): Promise<GltaLinkCandidate | null> {
  for (const name of names) {
    const player = await gltaLinkVerify(name, memberId);
    if (player) return player;
  }
  return null;
}

const NAME_FIELD: TextInputProps = {
  autoCapitalize: "words",
  autoCorrect: false,
  returnKeyType: "next",
  submitBehavior: "submit",
};

/** Links the account to the GLTA player with this name and member number. */
export function GltaLinkForm({
  compact = false,
  initialName = "",
  initialMemberId = "",
  onLinked,
  onGuestDeferred,
}: GltaLinkFormProps) {
  const t = useT();
  const { session } = useAuth();
  const { refresh } = useAppWorld();
  const [fields, setFields] = useState(() => ({ ...nameTeilen(initialName), memberId: initialMemberId }));
  const [problem, setProblem] = useState<LinkProblem | null>(null);
  const [busy, setBusy] = useState(false);
  // A ref changes at once, while `busy` is only seen after the next render. A second tap in
  // between would still find the old state and start the work twice.
  const running = useRef(false);
  const lastName = useRef<TextInput>(null);
  const number = useRef<TextInput>(null);
  // A field that holds only spaces counts as empty.
  const isIncomplete = Object.values(fields).some((value) => !value.trim());

  // Does not pass failures on: callers cannot tell from it whether the work succeeded. The problem
  // is cleared before the work starts, so one that the work sets itself remains afterwards.
  const step = async (work: () => Promise<void>) => {
    running.current = true;
    setBusy(true);
    setProblem(null);
    await work().catch((error) => setProblem(fehlerArt(error)));
    running.current = false;
    setBusy(false);
  };

  // The fields are emptied only after the link has been stored; when that fails, the input stays
  // for another try. The refresh is not awaited, so `onLinked` may be called before it is done.
  const link = async ({ name, profile_guid }: GltaLinkCandidate, memberId: string) => {
    await setMyGltaLink({ glta_player_ref: profile_guid, glta_player_name: name }, { memberId });
    void refresh();
    setFields({ vorname: "", nachname: "", memberId: "" });
    onLinked?.(name);
  };

  const ask = async (player: GltaLinkCandidate, memberId: string) => {
    const name = player.country ? `${player.name} (${player.country})` : player.name;
    const agreed = await confirm({
      title: t("gw.linkConfirmTitle"),
      message: t("gw.linkConfirmBody", { name }),
      yes: t("gw.linkAction"),
      no: t("common.cancel"),
    });
    // No step is running while the question is open, so another one may have begun meanwhile; in
    // that case this answer is dropped.
    if (agreed && !running.current) await step(() => link(player, memberId));
  };

  const submit = async () => {
    const { vorname, nachname } = fields;
    const names = namensVarianten(vorname, nachname);
    const memberId = fields.memberId.trim();
    // Needed in spite of the disabled button, because the keyboard's done key on the number field
    // calls this as well.
    if (names.length === 0 || !memberId || running.current) return;
    if (!session) {
      await saveDeferredGltaLink({ name: vollerName(vorname, nachname), memberId });
      onGuestDeferred?.();
      return;
    }
    // Declared outside because `step` returns nothing. It stays null both when no player fits and
    // when the search fails, and then no question is asked.
    let player: GltaLinkCandidate | null = null;
    await step(async () => {
      player = await findPlayer(names, memberId);
      if (!player) setProblem("noMatch");
    });
    if (player) await ask(player, memberId);
  };

  const field = (key: keyof typeof fields, label: string): TextInputProps => ({
    value: fields[key],
    accessibilityLabel: label,
    // Typing in any field takes the message away, since it spoke of the earlier input.
    onChangeText: (typed) => {
      setFields((before) => ({ ...before, [key]: typed }));
      setProblem(null);
    },
  });
  const [first, last, member] = [
    t("gw.linkVornameLabel"),
    t("gw.linkNachnameLabel"),
    t("gw.linkMemberIdLabel"),
  ];
  // Only a missing match marks all three fields, as any of them may be wrong. Other problems
  // appear just as text at the number field.
  const wrong = problem === "noMatch";

  // The keyboard leads from first name to last name to number, and from there submits.
  return (
    <View className="gap-3">
      {compact ? null : <Txt variant="caption">{t("gw.linkIntro")}</Txt>}
      <FormField label={first}>
        <Input
          {...NAME_FIELD}
          {...field("vorname", first)}
          error={wrong}
          autoComplete="given-name"
          textContentType="givenName"
          onSubmitEditing={() => lastName.current?.focus()}
        />
      </FormField>
      <FormField label={last}>
        <Input
          {...NAME_FIELD}
          {...field("nachname", last)}
          ref={lastName}
          error={wrong}
          autoComplete="family-name"
          textContentType="familyName"
          onSubmitEditing={() => number.current?.focus()}
        />
      </FormField>
      <FormField
        label={member}
        hint={t("gw.linkMemberIdHint")}
        error={problem && t(LINK_PROBLEM_TEXTS[problem])}
      >
        <Input
          {...field("memberId", member)}
          ref={number}
          error={wrong}
          tabular
          keyboardType="number-pad"
          returnKeyType="done"
          onSubmitEditing={() => void submit()}
        />
      </FormField>
      <Button
        variant="dark"
        icon="link-variant"
        label={session ? t("gw.linkAction") : t("psetup.gltaDeferAction")}
        loading={busy}
        disabled={isIncomplete}
        onPress={() => void submit()}
      />
    </View>
  );
}
