// Counts the starts of the game on this device, and leads a new family from the first one to its first game: one screen
// after the other, whenever the hub is on top again.
#pragma once

void beginFirstRun();
