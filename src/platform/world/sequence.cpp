#include "platform/world/callback.h"
