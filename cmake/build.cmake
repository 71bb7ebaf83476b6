set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)

option(KORVADIA_BATCHES "Compile each folder as one file" ON)
option(KORVADIA_SANITIZE "Address and undefined-behaviour sanitizers" OFF)
option(KORVADIA_FUZZ "Build the fuzz targets, with clang" OFF)

if(NOT CMAKE_BUILD_TYPE STREQUAL Release)
  set(strict -Werror)  # but next year's compiler gives a player his game, whatever it warns of
endif()
add_compile_options(-Wall -Wextra ${strict} -Wno-missing-field-initializers)
add_compile_options(-ffp-contract=off)  # prices and times must round alike on every processor
add_compile_options(-fsigned-char)      # as it is on desktops; readers of texts count on it
if(CMAKE_CXX_COMPILER_ID STREQUAL GNU)
  add_compile_options(-Wno-subobject-linkage)  # a test's fixture may be local to its file, also in a batch
  # false alarms of g++ in optimised standard containers
  add_compile_options(-Wno-restrict -Wno-array-bounds -Wno-stringop-overflow -Wno-maybe-uninitialized -Wno-dangling-pointer)
  if(CMAKE_CXX_COMPILER_VERSION VERSION_GREATER_EQUAL 13)
    add_compile_options(-Wno-dangling-reference)
  endif()
else()
  add_compile_options(-Wno-deprecated-declarations)  # the library of g++ 12 uses some within itself
endif()
# never --icf=all: handlers are told apart by their address
add_link_options(-fuse-ld=mold)
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qcT <TARGET> <OBJECTS>")  # thin: an edit copies no objects
set(CMAKE_CXX_ARCHIVE_APPEND "<CMAKE_AR> qT <TARGET> <OBJECTS>")
if(KORVADIA_SANITIZE)
  # a null pointer ends a test anyway, and its checks cost a quarter of the build
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer
    -fno-sanitize=null,alignment,object-size)
  add_link_options(-fsanitize=address,undefined)
endif()
if(KORVADIA_FUZZ)
  add_compile_options(-fsanitize=fuzzer-no-link)  # so that the fuzzer sees which paths its inputs take
endif()

find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
    CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
  if(CMAKE_BUILD_TYPE STREQUAL Release)
    list(INSERT CMAKE_CXX_COMPILER_LAUNCHER 1 CCACHE_DEPEND=1)  # the first build, which finds nothing there, is quicker
  endif()
  set(CMAKE_C_COMPILER_LAUNCHER ${CMAKE_CXX_COMPILER_LAUNCHER})
endif()

find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)

# What mostly waits for the player or the disk is optimised less in a player's build, which is a quarter faster then.
set(korvadia_patient "^src/client/(models|screens|widgets)/")

# Gives a target all sources below a folder, but for main.cpp. With batches each folder is compiled as one file, so that an
# edit or a new file costs its own folder only.
function(korvadia_sources target root)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${root}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  set(folders)
  foreach(source ${sources})
    get_source_file_property(own_options ${source} COMPILE_OPTIONS)
    if(own_options OR NOT KORVADIA_BATCHES)
      target_sources(${target} PRIVATE ${source})
    else()
      cmake_path(GET source PARENT_PATH folder)
      list(APPEND folders ${folder})
      string(APPEND batch_${folder} "#include \"${source}\"\n")
    endif()
  endforeach()
  list(REMOVE_DUPLICATES folders)
  set(patient ${folders})
  list(FILTER patient INCLUDE REGEX "${korvadia_patient}")
  list(FILTER folders EXCLUDE REGEX "${korvadia_patient}")
  foreach(folder ${folders} ${patient})
    set(batch ${CMAKE_BINARY_DIR}/batches/${folder}.cpp)
    file(CONFIGURE OUTPUT ${batch} CONTENT "${batch_${folder}}" @ONLY)
    target_sources(${target} PRIVATE ${batch})
    if(CMAKE_BUILD_TYPE STREQUAL Release AND folder IN_LIST patient)
      set_source_files_properties(${batch} PROPERTIES COMPILE_OPTIONS -O1)
    endif()
  endforeach()
  target_include_directories(${target} PRIVATE ${CMAKE_SOURCE_DIR})
endfunction()

function(korvadia_layer name folder)
  add_library(${name} STATIC)
  korvadia_sources(${name} ${folder})
  target_include_directories(${name} PUBLIC src/platform src/client src)
endfunction()

# Fills cmake/<layer>-features.cpp.in with the names that the layer's sources define in this form.
function(korvadia_features layer folder form)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
  cmake_path(GET folder FILENAME name)
  set(template ${CMAKE_SOURCE_DIR}/cmake/${name}-features.cpp.in)
  set(list ${CMAKE_BINARY_DIR}/${name}-features.cpp)
  string(SHA1 which "${sources}")  # another command, and so another list, also when a source has gone
  add_custom_command(
    OUTPUT ${list}
    COMMAND ${CMAKE_COMMAND} -DFOLDER=${CMAKE_SOURCE_DIR}/${folder} -DFORM=${form} -DTEMPLATE=${template} -DLIST=${list}
            -DWHICH=${which}
            -P ${CMAKE_SOURCE_DIR}/cmake/features.cmake
    DEPENDS ${sources} ${template} cmake/features.cmake
    COMMENT "Finding the features of ${folder}"
    VERBATIM)
  target_sources(${layer} PRIVATE ${list})
endfunction()

# For the sources whose path matches. A batch reads its headers once anyway.
function(korvadia_precompile target header paths)
  if(KORVADIA_BATCHES)
    return()
  endif()
  target_precompile_headers(${target} PRIVATE <${header}>)
  get_target_property(others ${target} SOURCES)
  list(TRANSFORM others PREPEND ${CMAKE_SOURCE_DIR}/ REGEX "^src/")
  list(FILTER others EXCLUDE REGEX ${paths})
  set_source_files_properties(${others} PROPERTIES SKIP_PRECOMPILE_HEADERS ON)
endfunction()

# Tests and benchmarks run in the project's folder.
function(korvadia_knows_folders target)
  cmake_path(RELATIVE_PATH CMAKE_BINARY_DIR BASE_DIRECTORY ${CMAKE_SOURCE_DIR} OUTPUT_VARIABLE build)
  target_compile_definitions(${target} PRIVATE KORVADIA_SOURCE="." KORVADIA_BUILD="${build}")
  target_include_directories(${target} PRIVATE tests)
endfunction()

# The game and the practice server, and a program for each folder of tools/.
function(korvadia_programs)
  add_executable(korvadia src/client/main.cpp)
  target_link_libraries(korvadia ${platform} client)
  add_executable(practice_server src/practice/main.cpp)
  set_target_properties(practice_server PROPERTIES OUTPUT_NAME practice)
  target_link_libraries(practice_server practice)
  file(GLOB tools CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/*/main.cpp)
  foreach(main ${tools})
    cmake_path(GET main PARENT_PATH folder)
    cmake_path(GET folder FILENAME name)
    add_executable(${name} ${main})
    korvadia_sources(${name} ${folder})
    target_link_libraries(${name} ${platform} playtest)
  endforeach()
endfunction()

# Run by check, which sets what they need.
function(korvadia_test title program)
  add_test(NAME ${title} COMMAND tools/once ${title} $<TARGET_FILE:${program}> ${ARGN} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
endfunction()

function(korvadia_tests)
  find_package(GTest REQUIRED)
  add_custom_target(tests)
  file(GLOB folders CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/*)
  foreach(folder ${folders})
    cmake_path(GET folder FILENAME name)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
    if(NOT sources OR name STREQUAL fuzz)
      continue()
    endif()
    if(NOT DEFINED ${name}_tests_use)
      set(${name}_tests_use ${name})
    endif()
    add_executable(test_${name})
    korvadia_sources(test_${name} ${folder})
    target_link_libraries(test_${name} ${${name}_tests_use} GTest::gmock GTest::gtest GTest::gtest_main)
    korvadia_knows_folders(test_${name})
    add_custom_target(check_${name})  # the program and what it reads
    add_dependencies(check_${name} test_${name} ${${name}_tests_read})
    add_dependencies(tests check_${name})
    # Parts of a long test run side by side.
    set(parts 1)
    if(DEFINED ${name}_test_parts)
      set(parts ${${name}_test_parts})
    endif()
    foreach(part RANGE 1 ${parts})
      set(title ${name})
      if(parts GREATER 1)
        set(title ${name}_${part})
      endif()
      math(EXPR index "${part} - 1")
      korvadia_test(${title} test_${name})
      set_property(TEST ${title} PROPERTY ENVIRONMENT GTEST_TOTAL_SHARDS=${parts} GTEST_SHARD_INDEX=${index})
    endforeach()
  endforeach()
  # The tour on the smallest phone, and a few short monkeys.
  add_dependencies(tests tour monkey)
  foreach(part RANGE 1 4)
    korvadia_test(tour_${part} tour small build/pictures/check ${part}/4)
    korvadia_test(monkey_${part} monkey ${part} 150 build/monkey)
    set_property(TEST monkey_${part} PROPERTY ENVIRONMENT ASAN_OPTIONS=)  # it looks longer for uses of freed memory
  endforeach()
  file(GLOB fuzzers CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/fuzz/*.cpp)
  if(KORVADIA_FUZZ)
    add_custom_target(fuzzers)
    foreach(source ${fuzzers})
      cmake_path(GET source STEM name)
      add_executable(fuzz_${name} ${source})
      target_compile_options(fuzz_${name} PRIVATE -fsanitize=fuzzer)
      target_link_options(fuzz_${name} PRIVATE -fsanitize=fuzzer)
      target_link_libraries(fuzz_${name} stage)
      add_dependencies(fuzzers fuzz_${name})
    endforeach()
    # The map's reader alone, so that the client need not be built for it.
    set(map src/client/models/map)
    target_sources(fuzz_chunk PRIVATE ${map}/BaseTileElement.cpp ${map}/MapElementDetailDataVo.cpp ${map}/TileMap.cpp)
  endif()
endfunction()

function(korvadia_benchmarks)
  find_package(benchmark REQUIRED)
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/benchmarks/*.cpp)
  foreach(source ${sources})
    cmake_path(GET source STEM name)
    if(NOT DEFINED ${name}_bench_uses)
      set(${name}_bench_uses ${platform} playtest)
    endif()
    add_executable(bench_${name} EXCLUDE_FROM_ALL ${source})
    target_link_libraries(bench_${name} ${${name}_bench_uses} benchmark::benchmark)
    target_include_directories(bench_${name} PRIVATE benchmarks)
    korvadia_knows_folders(bench_${name})
  endforeach()
endfunction()
