// Letters are drawn as they are, without hints for few pixels.
#include <freetype/config/ftoption.h>
#undef TT_CONFIG_OPTION_BYTECODE_INTERPRETER
#undef TT_USE_BYTECODE_INTERPRETER
#undef TT_CONFIG_OPTION_SUBPIXEL_HINTING
#undef TT_SUPPORT_SUBPIXEL_HINTING_INFINALITY
#undef TT_SUPPORT_SUBPIXEL_HINTING_MINIMAL
