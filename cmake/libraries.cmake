# What each layer stands on.
find_package(Boost REQUIRED COMPONENTS json)
find_package(ZLIB REQUIRED)
find_package(pugixml REQUIRED)
find_package(CURL REQUIRED)
find_package(OpenSSL REQUIRED)
pkg_check_modules(SDL REQUIRED IMPORTED_TARGET sdl2)
pkg_check_modules(MP3 REQUIRED IMPORTED_TARGET libmpg123)
pkg_check_modules(PICTURES REQUIRED IMPORTED_TARGET libpng libturbojpeg libwebp)
pkg_check_modules(SODIUM REQUIRED IMPORTED_TARGET libsodium)
pkg_check_modules(SECRET REQUIRED IMPORTED_TARGET libsecret-1)
pkg_check_modules(TEXT REQUIRED IMPORTED_TARGET pangocairo pangoft2 fontconfig cairo)
pkg_check_modules(GLES REQUIRED IMPORTED_TARGET glesv2)
pkg_check_modules(ICU REQUIRED IMPORTED_TARGET icu-i18n icu-uc)
pkg_check_modules(HTTPLIB REQUIRED IMPORTED_TARGET cpp-httplib)

target_link_libraries(core PUBLIC Boost::json ZLIB::ZLIB pugixml::pugixml PkgConfig::ICU)
target_link_libraries(device PUBLIC core CURL::libcurl PkgConfig::SDL PkgConfig::MP3 PkgConfig::PICTURES PkgConfig::SODIUM
  PkgConfig::SECRET Threads::Threads)
target_link_libraries(stage PUBLIC device PkgConfig::TEXT PkgConfig::GLES)
target_link_libraries(controls PUBLIC stage)
target_link_libraries(client PUBLIC controls)
target_link_libraries(practice PUBLIC core PkgConfig::HTTPLIB OpenSSL::SSL OpenSSL::Crypto Threads::Threads)
target_link_libraries(playtest PUBLIC client practice)

# Programs with the whole game name these first: of an inline function the linker keeps the first copy, and what they
# compile is optimised most.
set(platform core device stage controls)

# Tests link the library that has their folder's name, and benchmarks the whole game, but for these.
set(device_tests_use device practice mp3lame)
set(art_tests_use artwork)
set(practice_tests_use practice client)
set(client_tests_use playtest)
set(tools_tests_use core)

set(art_tests_read art)
set(client_tests_read art lang)

set(client_test_parts 24)
set(stage_test_parts 2)

set(core_bench_uses core)
set(stage_bench_uses stage)
set(text_bench_uses stage)
set(practice_bench_uses practice)

set(KORVADIA_WEB_DOMAIN "korvadia.example" CACHE STRING "The web domain of the game's servers")
target_compile_definitions(client PUBLIC KORVADIA_WEB_DOMAIN="${KORVADIA_WEB_DOMAIN}")
