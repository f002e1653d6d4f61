// Keys on a Chromebook or PC: arrows lead from control to control, Enter presses. A frame shows which one it is; it
// goes away when a finger or the mouse is used.
#pragma once

bool isPc();  // with one mouse, however its window is shaped
bool isKeyboardDevice();
bool isPlayedByKeys();  // such a device, and not held upright: then keys drive the game
void beginKeyboard();
