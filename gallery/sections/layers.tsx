/*
 * Tries out three ways of stacking content: a detail screen with a fixed head and footer, a
 * pressable panel with a button inside it, and a layer over the whole screen. Press counts and the
 * chosen surface are written back to the page as text, so the effect of a press can be read off.
 * The layer's open flag lives in the page, while the choice is made by a small component rendered
 * inside the layer.
 */
import { useState } from "react";
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { IconButton } from "@/ui/kit/icon-button";
import { Layer, useCloseThen } from "@/ui/kit/layer";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { FormFooter } from "@/ui/view-kit/form";
import { Panel } from "@/ui/view-kit/panel";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { CLUB, MARLENE } from "../people";
import { Specimen } from "../specimen";

const nothing = () => undefined;

export function Layers() {
  // Two counters, because the question is which target receives a press. A press on the star
  // should give "0 × Karte, 1 × Stern"; if the card number rose as well, the press would have
  // reached both.
  const [presses, setPresses] = useState({ panel: 0, star: 0 });
  // The page owns this flag. Both the layer's onClose and the back action of the screen inside it
  // set it to false, so either way out ends in the same state.
  const [isOpen, setOpen] = useState(false);
  const count = `${presses.panel} × Karte, ${presses.star} × Stern`;
  // Kept outside the layer, so the chosen name is still shown after the layer has closed.
  const [chosen, setChosen] = useState("");
  return (
    <>
      <Specimen title="DetailScreen: the head and the footer stay, the content scrolls">
        <View style={{ height: 340, overflow: "hidden", borderRadius: 22 }}>
          <DetailScreen
            title={MARLENE}
            subtitle={CLUB}
            onBack={nothing}
            footer={
              <FormFooter>
                <PrimaryButtonVA label="Match starten" onPress={nothing} />
              </FormFooter>
            }
          >
            {["Einzel", "Doppel", "Mixed"].map((name) => (
              <Panel key={name}>
                <GTxt variant="vaRow">{name}</GTxt>
              </Panel>
            ))}
          </DetailScreen>
        </View>
      </Specimen>
      <Specimen title="PressLayer: a panel that is pressed and holds a button">
        <Panel>
          <PressLayer
            label={`${MARLENE}, ${CLUB}`}
            onPress={() => setPresses({ ...presses, panel: presses.panel + 1 })}
          />
          <View style={[{ flexDirection: "row", alignItems: "center", gap: 12 }, BETWEEN]}>
            <Through style={{ flex: 1 }}>
              <GTxt variant="vaRow" numberOfLines={1}>
                {MARLENE}
              </GTxt>
              <GTxt testID="presses" variant="vaSub">
                {count}
              </GTxt>
            </Through>
            <IconButton
              name="star-outline"
              accessibilityLabel="Merken"
              onPress={() => setPresses({ ...presses, star: presses.star + 1 })}
            />
          </View>
        </Panel>
      </Specimen>
      <Specimen title="Layer: over the whole screen, with an action that waits until it has gone">
        <SecondaryButton className="" label="Öffnen" onPress={() => setOpen(true)} />
        <GTxt variant="vaSub">{chosen}</GTxt>
        <Layer open={isOpen} onClose={() => setOpen(false)} aria-label="Belag">
          <DetailScreen title="Belag" schliessen onBack={() => setOpen(false)}>
            <Surface name="Sand" onChoose={setChosen} />
            <Surface name="Rasen" onChoose={setChosen} />
          </DetailScreen>
        </Layer>
      </Specimen>
    </>
  );
}

/**
 * A component of its own so that useCloseThen runs below Layer in the tree. Called in Layers, the
 * hook would run above the layer it is meant to close, and it takes no argument that could name
 * one.
 */
function Surface({ name, onChoose }: { name: string; onChoose: (name: string) => void }) {
  const closeThen = useCloseThen();
  // The choice is handed over as a callback and not called directly, so that it can wait for the
  // layer to go.
  return <SecondaryButton className="" label={name} onPress={() => closeThen(() => onChoose(name))} />;
}
