import { InteractionManager } from "react-native";

// A list draws its next rows after running interactions, which a browser reports when it is idle. While something moves
// on the screen a slow phone is never idle, and the list would end after its first rows. With a time limit it isn't asked.
InteractionManager.setDeadline(8);
