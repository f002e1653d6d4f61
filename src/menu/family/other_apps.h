// Other apps of ours, as assets/data/OtherApps.xml lists them.
#pragma once

bool hasOtherApps();  // none: nothing leads to the screen "OtherApps"
