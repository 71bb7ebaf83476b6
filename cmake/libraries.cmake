# What each layer stands on.
set(Boost_NO_WARN_NEW_VERSIONS ON)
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
pkg_check_modules(ZSTD REQUIRED IMPORTED_TARGET libzstd)
pkg_check_modules(HTTPLIB REQUIRED IMPORTED_TARGET cpp-httplib)

korvadia_uses(core Boost::json ZLIB::ZLIB pugixml::pugixml PkgConfig::ICU)
korvadia_uses(device core CURL::libcurl PkgConfig::SDL PkgConfig::MP3 PkgConfig::PICTURES PkgConfig::SODIUM
  PkgConfig::SECRET Threads::Threads)
korvadia_uses(stage device PkgConfig::TEXT PkgConfig::GLES PkgConfig::ZSTD)
korvadia_uses(controls stage)
korvadia_uses(client controls)
korvadia_uses(practice core PkgConfig::HTTPLIB OpenSSL::SSL OpenSSL::Crypto Threads::Threads)
korvadia_uses(playtest client practice)

# What the tests and benchmarks of a folder or name link; everything by default.
set(core_tests_use core)
set(device_tests_use device practice mp3lame)
set(stage_tests_use stage)
set(art_tests_use artwork)
set(controls_tests_use controls)
set(practice_tests_use practice client)
set(client_tests_use playtest)

set(client_test_parts 4)
set(stage_test_parts 2)

set(core_bench_uses core)
set(stage_bench_uses stage)
set(text_bench_uses stage)
set(list_bench_uses controls)
set(practice_bench_uses practice)
set(server_bench_uses client practice)
set(account_bench_uses client practice)
set(assets_bench_uses client)
set(start_bench_uses playtest)

# A few microseconds a text depend on vector instructions.
set_source_files_properties(src/platform/stage/TextPixels.cpp PROPERTIES COMPILE_OPTIONS -O3 SKIP_UNITY_BUILD_INCLUSION ON)

set(KORVADIA_WEB_DOMAIN "korvadia.example" CACHE STRING "The web domain of the game's servers")
target_compile_definitions(client ${client_scope} KORVADIA_WEB_DOMAIN="${KORVADIA_WEB_DOMAIN}")
