# For the browser the libraries are built from their source, with only what the game needs of them. tools/page brings it.
enable_language(C)
set(FROM ${CMAKE_BINARY_DIR}/libraries)

function(add_sources name folder)
    list(TRANSFORM ARGN PREPEND ${FROM}/${folder}/)
    file(GLOB sources ${ARGN})
    add_library(${name} STATIC EXCLUDE_FROM_ALL ${sources})
    target_compile_options(${name} PRIVATE -w)
endfunction()

add_compile_options("$<$<COMPILE_LANGUAGE:CXX>:SHELL:-nostdinc++ -isystem ${CMAKE_SOURCE_DIR}/web/include -isystem ${FROM}/libcxx/include>")
add_sources(cxx libcxx src/*.cpp src/filesystem/[!i]*.cpp src/ryu/*.cpp)
target_compile_definitions(cxx PRIVATE _LIBCPP_BUILDING_LIBRARY LIBCXX_BUILDING_LIBCXXABI)
target_compile_options(cxx PRIVATE "SHELL:-Xclang -iwithsysroot/include/compat")
target_include_directories(cxx PRIVATE ${FROM}/libcxx/src)

set(parts . atomic audio audio/dummy audio/emscripten cpuinfo dynapi events file filesystem/emscripten haptic haptic/dummy
    joystick joystick/emscripten loadso/dummy locale locale/emscripten misc misc/emscripten power power/emscripten render
    render/software render/opengles2 sensor sensor/dummy stdlib thread thread/generic timer timer/unix video
    video/dummy video/emscripten video/yuv2rgb)
list(TRANSFORM parts APPEND /*.c)
list(TRANSFORM parts PREPEND src/)
add_sources(sdl2 sdl2 ${parts})
target_include_directories(sdl2 PUBLIC ${FROM}/sdl2/include)

set(parts autofit/autofit base/ftbase base/ftbbox base/ftbitmap base/ftdebug base/ftglyph base/ftinit base/ftmm
    base/ftstroke base/ftsynth base/ftsystem gzip/ftgzip sfnt/sfnt smooth/smooth truetype/truetype)
list(TRANSFORM parts APPEND .c)
list(TRANSFORM parts PREPEND src/)
add_sources(freetype freetype ${parts})
target_compile_definitions(freetype PRIVATE FT2_BUILD_LIBRARY "FT_CONFIG_MODULES_H=<ftmodules.h>"
    "FT_CONFIG_OPTIONS_H=<ftoptions.h>")
target_include_directories(freetype PUBLIC ${FROM}/freetype/include PRIVATE web/include)

add_sources(sdl2_image sdl2-image IMG*.c)
target_compile_definitions(sdl2_image PRIVATE USE_STBIMAGE LOAD_PNG LOAD_SVG SDL_IMAGE_SAVE_PNG=1)
target_include_directories(sdl2_image PUBLIC ${FROM}/sdl2-image)
target_link_libraries(sdl2_image PUBLIC sdl2)

add_sources(harfbuzz harfbuzz src/harfbuzz.cc)
target_compile_definitions(harfbuzz PRIVATE HB_NO_MT HB_NO_AAT HB_NO_BORING_EXPANSION HB_NO_BUFFER_MESSAGE HB_NO_BUFFER_SERIALIZE
    HB_NO_BUFFER_VERIFY HB_NO_CFF HB_NO_COLOR HB_NO_DRAW HB_NO_MATH HB_NO_META HB_NO_METRICS HB_NO_NAME HB_NO_STYLE HB_NO_VAR)
target_include_directories(harfbuzz PUBLIC ${FROM}/harfbuzz/src)

# Of the second half only the plurals, and what they count with.
add_sources(icu icu/source common/*.cpp stubdata/*.cpp i18n/plurrule.cpp i18n/pluralranges.cpp i18n/dec*.cpp i18n/double-conversion-*.cpp
    i18n/number_decimalquantity.cpp i18n/number_utils.cpp i18n/standardplural.cpp i18n/string_segment.cpp i18n/ucln_in.cpp)
target_compile_definitions(icu PUBLIC U_STATIC_IMPLEMENTATION PRIVATE U_COMMON_IMPLEMENTATION U_I18N_IMPLEMENTATION)
target_include_directories(icu PUBLIC ${FROM}/icu/source/common ${FROM}/icu/source/i18n)

add_sources(pugixml pugixml src/pugixml.cpp)
target_include_directories(pugixml PUBLIC ${FROM}/pugixml/src)

add_sources(nettle nettle aes-*-internal.c aes-*-table.c aes256-*.c aes-invert-internal.c base64-*code.c memxor.c)
target_include_directories(nettle PUBLIC ${FROM})

add_library(Threads::Threads INTERFACE IMPORTED)  # there is one thread
add_library(libraries INTERFACE)
target_link_libraries(libraries INTERFACE sdl2_image sdl2 freetype harfbuzz icu pugixml nettle cxx)
add_library(PkgConfig::LIBRARIES ALIAS libraries)
