# How the house is built: one target for each folder, which links only what it may include.

find_program(CCACHE ccache)
if(CCACHE)  # what one clone has compiled serves the others
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 ${CCACHE})
endif()
find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()
# As many compilers as there is memory for.
cmake_host_system_information(RESULT memory QUERY TOTAL_PHYSICAL_MEMORY)  # MB
math(EXPR compilers "${memory} / 1000 + 1")
set_property(GLOBAL PROPERTY JOB_POOLS compilers=${compilers})
set(CMAKE_JOB_POOL_COMPILE compilers)
set(TOGETHER 8)
if(SANITIZE)
  set(TOGETHER 100)
  add_compile_options(-O1 -fsanitize=address,undefined -fno-sanitize=null,alignment,object-size
                      -fno-sanitize-recover=undefined -fno-omit-frame-pointer
                      -Wno-maybe-uninitialized)  # here the compiler sees ghosts, in the standard library too
  add_link_options(-fsanitize=address,undefined)
endif()

find_package(PkgConfig REQUIRED)
set(WARNINGS -Wall -Wextra -Wpedantic -Wshadow=local -Wnon-virtual-dtor -Woverloaded-virtual -Wno-missing-field-initializers
    -Wno-subobject-linkage)
if(CMAKE_CXX_COMPILER_VERSION VERSION_LESS 13)  # newer ones see ghosts, for which no newcomer has to wait
  list(APPEND WARNINGS -Werror)
endif()

# Most of what compiling costs are headers: eight files of a folder read them together. So these share one set of names,
# also of those that they keep to themselves. With the sanitizers all of a folder do: ./check finds two that are alike.
# No path of this clone stands in what is compiled, so that ccache knows it again in others.
#   together(VARIABLE NAME FILES…)
function(together result name)
  file(GLOB sources RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS ${ARGN})
  list(FILTER sources EXCLUDE REGEX "/(main|module).cpp$")
  list(LENGTH sources count)
  math(EXPR last "${count} - 1")
  set(groups "")
  foreach(begin RANGE 0 ${last} ${TOGETHER})
    list(SUBLIST sources ${begin} ${TOGETHER} group)
    list(TRANSFORM group REPLACE "(.+)" "#include \"\\1\"\n")
    list(JOIN group "" text)
    set(file ${CMAKE_CURRENT_BINARY_DIR}/${name}_${begin}.cpp)
    file(CONFIGURE OUTPUT ${file} CONTENT "${text}" @ONLY)
    list(APPEND groups ${file})
  endforeach()
  set(${result} ${groups} PARENT_SCOPE)
endfunction()

# A folder of the house: every .cpp in it but those of a program's start, and the rooms it may look into.
#   room(kit_display LINKS kit_platform LIBRARIES PkgConfig::FREETYPE)
function(room name)
  cmake_parse_arguments(ARG "" "FOLDER" "LINKS;LIBRARIES" ${ARGN})
  if(NOT ARG_FOLDER)
    set(ARG_FOLDER ${CMAKE_CURRENT_SOURCE_DIR})
  endif()
  together(sources ${name} ${ARG_FOLDER}/*.cpp)
  add_library(${name} STATIC ${sources})
  target_compile_options(${name} PRIVATE ${WARNINGS})
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src PRIVATE ${CMAKE_SOURCE_DIR})
  target_link_libraries(${name} PUBLIC ${ARG_LINKS} PRIVATE ${ARG_LIBRARIES})
endfunction()

# Without a screen and a speaker. Who looks for leaks must not guess where the graphics driver's threads keep their own
# things: he was wrong at times, and the test ended there. What the driver itself forgets is not ours.
set(WITHOUT_SCREEN env SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy ASAN_OPTIONS=intercept_tls_get_addr=0
    LSAN_OPTIONS=suppressions=tests/leaks.txt:print_suppressions=0)

# The tests of one folder: one program, each test known to ctest by its name.
function(room_test name)
  cmake_parse_arguments(ARG "" "FOLDER" "LINKS;LIBRARIES" ${ARGN})
  if(NOT ARG_FOLDER)
    set(ARG_FOLDER ${CMAKE_CURRENT_SOURCE_DIR})
  endif()
  together(sources ${name} ${ARG_FOLDER}/*.cpp)
  add_executable(${name} ${sources})
  target_compile_options(${name} PRIVATE ${WARNINGS})
  target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR}/tests ${CMAKE_SOURCE_DIR})
  target_link_libraries(${name} PRIVATE ${ARG_LINKS} ${ARG_LIBRARIES} GTest::gtest GTest::gmock GTest::gtest_main)
  add_dependencies(unit_tests ${name})
  set_target_properties(${name} PROPERTIES CROSSCOMPILING_EMULATOR "${WITHOUT_SCREEN}")  # begins each test's command
  gtest_discover_tests(${name} DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 120 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
                       PROPERTIES TIMEOUT 120)
endfunction()

# Compiles files into a target, to be read with kit::resource("path below BASE").
set(CMAKE_DEPFILE_FLAGS_ASM "")  # it would tell of nothing else, and ninja can't read it in a folder with "&"
function(embed_files target base)
  set(text "    .section .rodata\n")
  set(index "")
  set(n 0)
  foreach(file ${ARGN})
    file(RELATIVE_PATH path ${base} ${file})
    string(APPEND text "name${n}: .asciz \"${path}\"\n    .balign 16\nfile${n}: .incbin \"${file}\"\nend${n}: .byte 0\n")
    string(APPEND index "    .dc.a name${n}, file${n}, end${n} - file${n}\n")
    math(EXPR n "${n} + 1")
  endforeach()
  set(assembly ${CMAKE_CURRENT_BINARY_DIR}/${target}_files.S)
  file(CONFIGURE OUTPUT ${assembly} @ONLY CONTENT
       "${text}    .section kit_files, \"aw\"\n    .balign 8\n    .globl ${target}_files\n${target}_files:\n${index}    .section .note.GNU-stack,\"\",%progbits\n")
  set_source_files_properties(${assembly} PROPERTIES OBJECT_DEPENDS "${ARGN}")
  target_sources(${target} PRIVATE ${assembly})
  # Nothing calls into the files, so the linker must be told to take them out of a static library.
  target_link_options(${target} INTERFACE LINKER:--undefined=${target}_files)
endfunction()
