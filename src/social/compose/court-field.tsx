/*
 * Finds a court by name or creates one, and shows the chosen court as a row with a remove button.
 * The parent owns the choice; the search text is the state kept here, and its trimmed form serves
 * both searching and creating. A chosen court takes the place of the input, and removing it passes
 * null up and brings the input back.
 */
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useOneAction } from "@/loading/use-one-action";
import { Button } from "@/ui/kit/button";
import { FormField } from "@/ui/kit/form-field";
import { IconButton } from "@/ui/kit/icon-button";
import { Input } from "@/ui/kit/input";
import { ActionRow } from "@/ui/view-kit/action-row";
import { ListCard } from "@/ui/view-kit/list-card";
import { type Court, createCourt, searchCourts } from "../posts/courts";

export interface CourtFieldProps {
  court: Court | null;
  onChoose: (court: Court | null) => void;
}

/** Where it was played: a known court, or a new one. */
export function CourtField({ court, onChoose }: CourtFieldProps) {
  const t = useT();
  const [text, setText] = useState("");
  const { busy, run } = useOneAction();
  // Trimmed once for all uses: " Park " searches for, is labelled as and creates "Park", and blank
  // text disables the create button.
  const wanted = text.trim();
  // Blank text gives a null key, as there is nothing to look up. Until data is there the list is
  // empty and not drawn.
  const hits = useLoad(wanted || null, () => searchCourts(wanted), "once").data ?? [];

  // Clearing the text means that the input is empty, without old hits, should the court be removed
  // again.
  const choose = (next: Court) => {
    onChoose(next);
    setText("");
  };
  // Searches afresh and compares whole names without regard to case. Typing "stadtpark" therefore
  // picks an existing "Stadtpark", whereas a hit named "Stadtpark 2" does not count and a new
  // court is created. Both ways end in choose, so the result is selected at once.
  const create = () =>
    run("create", async () => {
      // The hits on the screen may still be those of an earlier text.
      const known = (await searchCourts(wanted)).find(
        ({ name }) => name.toLowerCase() === wanted.toLowerCase(),
      );
      choose(known ?? (await createCourt(wanted, null)));
    });

  return (
    <FormField label={t("compose.court")}>
      {court ? (
        <ListCard>
          <ActionRow
            icon="map-marker-outline"
            label={court.name}
            trailing={
              <IconButton
                name="close"
                accessibilityLabel={`${t("common.remove")}: ${court.name}`}
                onPress={() => onChoose(null)}
              />
            }
          />
        </ListCard>
      ) : (
        <View className="gap-2">
          <Input
            value={text}
            onChangeText={setText}
            icon="map-marker-outline"
            placeholder={t("compose.courtPlaceholder")}
            maxLength={80}
          />
          {hits.length > 0 ? (
            <ListCard>
              {hits.map((hit) => (
                <ActionRow
                  key={hit.id}
                  label={hit.name}
                  caption={hit.surface}
                  trailing="none"
                  onPress={() => choose(hit)}
                />
              ))}
            </ListCard>
          ) : null}
          <Button
            variant="outline"
            size="sm"
            icon="plus"
            label={wanted ? t("compose.createCourt", { name: wanted }) : t("compose.createCourtShort")}
            disabled={!wanted}
            loading={busy !== null}
            onPress={() => void create()}
          />
        </View>
      )}
    </FormField>
  );
}
