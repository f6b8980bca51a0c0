import type { ComponentType } from "react";
import { Buttons } from "./sections/buttons";
import { Charts } from "./sections/charts";
import { Choosing } from "./sections/choosing";
import { Fields } from "./sections/fields";
import { Form } from "./sections/form";
import { GlassControls } from "./sections/glass-controls";
import { Layers } from "./sections/layers";
import { LongList } from "./sections/long-list";
import { MatchHeader } from "./sections/match-header";
import { Rows } from "./sections/rows";
import { Sheets } from "./sections/sheets";
import { States } from "./sections/states";
import { Surfaces } from "./sections/surfaces";
import { Texts } from "./sections/texts";
import { VaControls } from "./sections/va-controls";
import { VaFigures } from "./sections/va-figures";
import { VaLongList } from "./sections/va-long-list";
import { VaRows } from "./sections/va-rows";
import { Worlds } from "./sections/worlds";

/** One section for a family of components; add yours here. */
export const sections: Record<string, ComponentType> = {
  choosing: Choosing,
  texts: Texts,
  surfaces: Surfaces,
  buttons: Buttons,
  fields: Fields,
  rows: Rows,
  states: States,
  sheets: Sheets,
  layers: Layers,
  "glass-controls": GlassControls,
  "long-list": LongList,
  "va-rows": VaRows,
  "va-long-list": VaLongList,
  "va-controls": VaControls,
  "va-figures": VaFigures,
  charts: Charts,
  worlds: Worlds,
  "match-header": MatchHeader,
  form: Form,
};
