import { Text } from "react-native";

/** What the stack costs before the app adds anything. */
export default function Empty() {
  return <Text>Ready</Text>;
}
