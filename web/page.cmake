add_executable(sumwise src/browser.cpp web/memset.c)
set_source_files_properties(web/memset.c PROPERTIES COMPILE_OPTIONS "-mbulk-memory;-fno-builtin" SKIP_PRECOMPILE_HEADERS ON)
file(GLOB painters src/platform/draw/*.cpp src/platform/web/window.cpp)
set_source_files_properties(${painters} PROPERTIES COMPILE_OPTIONS -O3 SKIP_PRECOMPILE_HEADERS ON)
target_link_libraries(sumwise PRIVATE ${above})
target_precompile_headers(sumwise REUSE_FROM platform)
set_target_properties(sumwise PROPERTIES SUFFIX .js)
target_link_options(sumwise PRIVATE -O3 -fwasm-exceptions -sSUPPORT_LONGJMP=wasm -sALLOW_MEMORY_GROWTH -sINITIAL_MEMORY=64MB
    -sMAXIMUM_MEMORY=1GB -sENVIRONMENT=web -sFORCE_FILESYSTEM -sEXPORTED_RUNTIME_METHODS=ccall,FS,ENV)
