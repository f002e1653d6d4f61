// How a movement begins and ends.
#pragma once

enum class Ease { OutQuad, Linear, InQuad, InOutQuad, InSine, OutSine, InOutSine, InBack, OutBack, InOutBack };

float eased(Ease ease, float part);  // 0 to 1; Back goes a little beyond
