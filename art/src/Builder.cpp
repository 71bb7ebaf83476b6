/*
 * Draws the pictures of the recipes into texture atlases and writes the metadata, download lists,
 * logos, fonts and credits that go with them. A group passes through draw(), pack() and compress()
 * into files whose names carry a digest of their input; a stamp with the same digest lets a later
 * run skip the drawing and read the results back. Whatever build() writes is recorded by keep(),
 * and removeOld() deletes what was not, so files of others must be handed to keep() before
 * build(). writeCredits() needs the silhouettes that build() collects.
 */
#include "Builder.h"

#include <zlib.h>

#include <algorithm>
#include <boost/json.hpp>
#include <cmath>
#include <fstream>
#include <iostream>
#include <pugixml.hpp>
#include <sstream>
#include <utility>

#include "Lettering.h"
#include "Painter.h"
#include "Parallel.h"

namespace korvadia::art {

namespace {

namespace fs = std::filesystem;

constexpr int pageSize = 1024, clipPageSize = 2048, mapPageSize = 4096;
constexpr const char* mapPrefix = "map_textures_";

// What a phone of the smaller classes fetches at its first start; everything else comes with the app.
constexpr std::string_view downloadedGroups[] = {"town-", "events-", "endgame-", "island-quests",
                                                 "gods",  "premium", "quests"};

bool isMap(const std::string& group) { return group.starts_with(mapPrefix); }
bool isDownloaded(const std::string& group) {
    return std::ranges::any_of(downloadedGroups, [&](auto prefix) { return group.starts_with(prefix); });
}

// Adding 16 to the window bits asks zlib for a gzip header and trailer. The buffer holds the worst
// case that deflateBound() names, so a single call with Z_FINISH can end the stream.
std::string gzip(const std::vector<std::uint8_t>& bytes) {
    z_stream stream{};
    deflateInit2(&stream, 6, Z_DEFLATED, 15 + 16, 9, Z_DEFAULT_STRATEGY);
    std::string packed(deflateBound(&stream, bytes.size()) + 32, '\0');
    stream.next_in = const_cast<Bytef*>(bytes.data());
    stream.avail_in = uInt(bytes.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = uInt(packed.size());
    const int result = deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    if (result != Z_STREAM_END) throw std::runtime_error("Cannot pack a texture");
    return packed;
}

std::string png(const Canvas& canvas) {
    const auto append = [](void* bytes, const unsigned char* data, unsigned size) {
        static_cast<std::string*>(bytes)->append(reinterpret_cast<const char*>(data), size);
        return CAIRO_STATUS_SUCCESS;
    };
    std::string bytes;
    if (cairo_surface_write_to_png_stream(canvas.surface(), append, &bytes) != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error("Cannot pack a picture");
    return bytes;
}

std::string regionList(const Page& page, const std::string& file) {
    pugi::xml_document document;
    auto atlas = document.append_child("TextureAtlas");
    atlas.append_attribute("imagePath") = file.c_str();
    for (const Region& region : page.regions) {
        auto part = atlas.append_child("SubTexture");
        part.append_attribute("name") = region.name.c_str();
        part.append_attribute("x") = region.x;
        part.append_attribute("y") = region.y;
        part.append_attribute("width") = region.width;
        part.append_attribute("height") = region.height;
        const int width = region.canvas.pixelWidth(), height = region.canvas.pixelHeight();
        // A region as large as its canvas needs no frame. Otherwise the frame tells where the
        // piece sat: a picture 100 wide, trimmed to 80 with 10 gone at the left, gets frameX -10
        // and frameWidth 100.
        if (region.width == width && region.height == height) continue;
        part.append_attribute("frameX") = -region.left;
        part.append_attribute("frameY") = -region.top;
        part.append_attribute("frameWidth") = width;
        part.append_attribute("frameHeight") = height;
    }
    std::ostringstream text;
    document.save(text, "", pugi::format_raw);
    return text.str();
}

constexpr double POOR = 28;  // dB; below it blocks can be seen

double rounded(const Errors& errors) { return std::lround(errors.decibels() * 10) / 10.0; }

// Clip frames are numbered from one with at least two digits, so frame 0 is 01 and frame 9 is 10,
// and the names sort in playing order up to 99 frames.
std::string frameName(const Picture& picture, int frame) {
    return picture.kind == Kind::clip ? picture.name + (frame < 9 ? "0" : "") + std::to_string(frame + 1)
                                      : picture.name;
}

// Cuts a large picture into the tiles of the map.
void cut(const Region& whole, const std::vector<int>& slices, std::vector<Region>& regions) {
    constexpr int tile = 128;
    const int columns = whole.canvas.pixelWidth() / tile;
    for (int slice : slices) {
        Region region{whole.name + (slice < 10 ? "0" : "") + std::to_string(slice), Canvas(tile, tile, 1)};
        // Slices count row by row. At scale 1 a picture 1280 wide has 10 columns, so slice 23 lies
        // in column 3, row 2 and is shifted by -384 and -256. The minus binds first, and % and /
        // then round towards zero.
        cairo_translate(region.canvas.cairo(), -slice % columns * tile, -slice / columns * tile);
        region.canvas.paint(whole.canvas);
        region.canvas.resetPlace();
        trim(region);
        regions.push_back(std::move(region));
    }
}

}  // namespace

// Runs two 64-bit hashes with different starting values over the text and writes 16 digits of
// each, lowest first. A change of the method renames every atlas and has it drawn anew;
// buildAtlas() counts on the 32 digits.
std::string digest(std::string_view text) {
    std::string digits;
    for (std::uint64_t hash : {0xcbf29ce484222325ull, 0x9ae16a3b2f90404full}) {
        for (unsigned char c : text) hash = (hash ^ c) * 0x100000001b3ull, hash ^= hash >> 29;
        for (int i = 0; i < 16; ++i, hash >>= 4) digits += "0123456789abcdef"[hash & 15];
    }
    return digits;
}

void write(const fs::path& file, std::string_view bytes) {
    fs::create_directories(file.parent_path());
    const fs::path unfinished = file.string() + ".unfinished";
    std::ofstream out(unfinished, std::ios::binary);
    out.write(bytes.data(), std::streamsize(bytes.size()));
    // Closing flushes the last bytes, so a failure there shows in the stream's state before the
    // old file is replaced.
    out.close();
    if (!out) {
        fs::remove(unfinished);
        throw std::runtime_error("Cannot write " + file.string());
    }
    fs::rename(unfinished, file);
}

// Holds references and pointers into recipes.pictures, so icons and recipes must outlive the
// builder and the pictures must not move. Names must be unique across groups too, as they serve as
// metadata keys and file names.
Builder::Builder(const Icons& icons, const Recipes& recipes, std::string program, fs::path out, std::string downloads)
    : _icons(icons),
      _recipes(recipes),
      _program(std::move(program)),
      _out(std::move(out)),
      _downloads(std::move(downloads)) {
    std::set<std::string> names;
    for (const Picture& picture : recipes.pictures) {
        if (!names.insert(picture.name).second) throw std::runtime_error("Two pictures named " + picture.name);
        _groups[picture.group].push_back(&picture);
    }
}

// A file must be recorded even when it is already there and nothing is written, or removeOld()
// would delete it.
fs::path Builder::keep(const fs::path& relative) {
    _kept.push_back(_out / relative);
    return _kept.back();
}

// Makes one job of each frame and hands them to parallel(). A job fills only its own slot, so the
// result keeps the order of pictures and frames whichever job ends first.
std::vector<Region> Builder::draw(const std::vector<const Picture*>& pictures, double scale, bool forClient) const {
    struct Job {
        const Picture* picture;
        int frame;
    };
    std::vector<Job> jobs;
    for (const Picture* picture : pictures)
        for (int frame = 0; frame < (forClient ? picture->frames : 1); ++frame) jobs.push_back({picture, frame});
    std::vector<std::optional<Region>> drawn(jobs.size());
    parallel(jobs.size(), [&](std::size_t i) {
        const Picture& picture = *jobs[i].picture;
        Region region{frameName(picture, jobs[i].frame), Canvas(picture.width, picture.height, scale)};
        try {
            // The painter gets the time within the clip as a fraction: frame 3 of 12 gives 0.25,
            // the last 11/12. As 1 is not reached, a loop does not show its first frame twice.
            Painter(region.canvas, _icons, _recipes, double(jobs[i].frame) / picture.frames).run(picture.layers);
        } catch (const std::exception& error) {
            throw std::runtime_error(picture.name + ": " + error.what());
        }
        region.whole = picture.kind != Kind::image && picture.kind != Kind::clip;
        region.frame = picture.kind == Kind::clip;
        trim(region);
        drawn[i] = std::move(region);
    });
    std::vector<Region> regions;
    for (std::size_t i = 0; i < jobs.size(); ++i)
        if (forClient && jobs[i].picture->kind == Kind::slices)
            cut(*drawn[i], jobs[i].picture->slices, regions);
        else
            regions.push_back(std::move(*drawn[i]));
    return regions;
}

// The order matters: buildAtlas() fills _listed for writeResourceLists(), and removeOld() waits
// until all paths of this run are in _kept. Lists and sums only grow, so one builder is meant for
// one build.
void Builder::build() {
    for (const DensityClass& density : densityClasses) {
        for (const auto& [group, pictures] : _groups)
            if (!isMap(group) || density.scale == 1) buildAtlas(density, group, pictures);
        writeMetadata(density);
    }
    writeResourceLists();
    writeLogos();
    removeOld();
    std::cout << _recipes.pictures.size() << " pictures, " << _drawn << " atlases drawn; visible pixels at "
              << rounded(_s3tc) << " dB as S3TC, " << rounded(_etc2) << " dB as ETC2" << std::endl;
}

// Draws the atlas only if no stamp bears the digest of its input. The stamp is read either way, so
// fresh and unchanged atlases feed _silhouettes, _listed, _kept and the error sums by the same
// path.
void Builder::buildAtlas(const DensityClass& density, const std::string& group,
                         const std::vector<const Picture*>& pictures) {
    const std::string folder = std::string("image/") + (isMap(group) ? "map" : density.name);
    const bool downloaded = isDownloaded(group) && density.scale < 1;
    // Gathers what decides the digest: the density and the name, size, frame count and inFull of
    // each picture. Page sizes and file formats are not in it, so a change of those takes effect
    // only through a new _program.
    std::string source = _program + density.name;
    bool clips = false, wide = false;
    for (const Picture* picture : pictures) {
        source += picture->name + ' ' + std::to_string(picture->width) + 'x' + std::to_string(picture->height) + ' ' +
                  std::to_string(picture->frames) + picture->inFull;
        clips = clips || picture->kind == Kind::clip;
        // Measured after scaling: a picture 1400 wide is too large for 1024 at HDPI and, with
        // 1050, at MDPI, but not at LDPI with 700.
        wide = wide || std::max(picture->width, picture->height) * density.scale > pageSize;
    }
    const std::string hash = digest(source);

    // the silhouettes and the pages of an unchanged atlas are listed in its stamp
    const fs::path stamp = keep(fs::path("stamps") / density.name / (group + "_" + hash));
    if (!fs::exists(stamp)) {
        std::vector<Page> pages = pack(draw(pictures, density.scale), isMap(group)    ? mapPageSize
                                                                      : clips || wide ? clipPageSize
                                                                                      : pageSize);
        if (isMap(group) && pages.size() > 1) throw std::runtime_error("Too much for one page: " + group);
        std::string list;
        Errors s3tc, etc2;
        for (std::size_t i = 0; i < pages.size(); ++i) {
            const std::string name = group + (i ? "-" + std::to_string(i + 1) : "") + "_" + hash;
            const Packed packed = compress(pages[i]);
            // A downloaded texture is packed with gzip and put outside the image folder, while its
            // region list stays inside. That list names the plain .atf in both cases.
            const std::string texture = downloaded
                                            ? "download/android/" + std::string(density.name) + "/" + name + ".atf.gz"
                                            : folder + "/" + name + ".atf";
            write(_out / texture, downloaded ? gzip(packed.file) : std::string(packed.file.begin(), packed.file.end()));
            write(_out / folder / (name + ".xml"), regionList(pages[i], name + ".atf"));
            list += texture + '\n' + folder + "/" + name + ".xml\n";
            s3tc.add(packed.s3tc), etc2.add(packed.etc2);
            // 33 is the underscore and the 32 digits of digest(), which leaves the name of the
            // group and page.
            if (std::min(packed.s3tc.decibels(), packed.etc2.decibels()) < POOR)
                std::cout << "Poorly compressed: " << density.name << ' ' << name.substr(0, name.size() - 33) << ", "
                          << rounded(packed.s3tc) << " dB as S3TC, " << rounded(packed.etc2) << " dB as ETC2"
                          << std::endl;
            ++_drawn;
        }
        // The stamp's first line holds four numbers and the icon names. They are read back with
        // >>, so an icon name must not contain a space. The files follow, one on each line.
        std::ostringstream head;
        head << s3tc.squares << ' ' << s3tc.count << ' ' << etc2.squares << ' ' << etc2.count;
        for (const std::string& icon : _icons.takeDrawn()) head << ' ' << icon;
        // Written last: a run that breaks off before this leaves no stamp, and the next one draws
        // the atlas again.
        write(stamp, head.str() + '\n' + list);
    }
    std::ifstream list(stamp);
    Errors s3tc, etc2;
    std::string head;
    std::getline(list, head);
    std::istringstream words(head);
    words >> s3tc.squares >> s3tc.count >> etc2.squares >> etc2.count;
    for (std::string icon; words >> icon;) _silhouettes.insert(icon);
    _s3tc.add(s3tc), _etc2.add(etc2);
    for (std::string file; std::getline(list, file);) {
        // Keeps the files of an unchanged atlas as well. A download is listed under the image
        // folder, beside its region list, with its packed size; file_size() throws if the file is
        // gone.
        const fs::path path = keep(file);
        if (file.starts_with("download/"))
            _listed[density.name].push_back({folder + "/" + path.filename().string(), fs::file_size(path)});
    }
}

void Builder::writeMetadata(const DensityClass& density) {
    auto pixels = [&](double value) { return std::lround(value * density.scale); };
    boost::json::array preload, clips;
    boost::json::object scale3, scale9;
    for (const auto& [group, pictures] : _groups)
        for (const Picture* p : pictures) {
            const auto width = pixels(p->width), height = pixels(p->height);
            if (p->kind == Kind::clip) {
                clips.emplace_back(p->name);
            } else if (p->kind == Kind::scale3) {
                // The middle is what remains, so the parts add up to the drawn width. Width 101
                // with 30 at both ends gives 76 - 23 - 23 = 30 at 0.75; rounding 41 * 0.75 by
                // itself would give 31.
                const auto first = pixels(p->left);
                scale3[p->name] = {{"firstRegionSize", first},
                                   {"secondRegionSize", width - first - pixels(p->right)},
                                   {"direction", "horizontal"}};
                if (p->repeats) scale3[p->name].as_object()["tiled"] = true;
            } else if (p->kind == Kind::scale9) {
                const auto x = pixels(p->left), y = pixels(p->top);
                scale9[p->name] = {{"rectX", x},
                                   {"rectY", y},
                                   {"rectWidth", width - x - pixels(p->right)},
                                   {"rectHeight", height - y - pixels(p->bottom)}};
            }
        }
    // one picture of each atlas that the first screens show
    for (const char* group : {"theme-buttons", "theme-controls", "buttons", "papers", "frames", "banners", "dialogs",
                              "ornaments", "loading", "login"})
        if (const auto found = _groups.find(group); found != _groups.end())
            preload.emplace_back(found->second.front()->name);
    const std::string text = boost::json::serialize(boost::json::object{
        {"preload", preload}, {"movieclips", clips}, {"scale3Images", scale3}, {"scale9Images", scale9}});
    write(keep(fs::path("image") / density.name / ("meta_" + digest(text) + ".json")), text);
}

void Builder::writeResourceLists() {
    for (const DensityClass& density : densityClasses) {
        boost::json::array files;
        // Only classes below scale 1 have downloads, so HDPI gets an empty list, which is still
        // written. _downloads is joined without a separator and must bring its own slash at the
        // end.
        for (const Listed& file : _listed[density.name])
            files.push_back(
                {{"relative_path", file.path},
                 {"url", _downloads + "android/" + density.name + "/" + fs::path(file.path).filename().string()},
                 {"size", file.size}});
        write(keep(fs::path("resource_files") / (std::string(density.name) + ".json")),
              boost::json::serialize(boost::json::object{{"files", files}}));
    }
}

// The splash screen shows the logo before any atlas can be read.
void Builder::writeLogos() {
    for (const Picture* picture : _groups["splash"]) {
        const fs::path file = keep(fs::path("logo") / (picture->name + ".png"));
        // The logo's file name carries no digest, so an empty stamp bears it. The stamp is written
        // after the picture, so a run that breaks off in between is made good by the next.
        const fs::path stamp = keep(fs::path("stamps") / "logo" / (picture->name + digest(_program + picture->inFull)));
        if (fs::exists(file) && fs::exists(stamp)) continue;
        Canvas canvas(picture->width, picture->height, 1);
        Painter(canvas, _icons, _recipes).run(picture->layers);
        write(file, png(canvas));
        write(stamp, "");
    }
}

void Builder::writeCredits(const fs::path& people) {
    std::ostringstream credits;
    credits << std::ifstream(people).rdbuf() << "\nThe game uses these silhouettes:";
    // The set yields each name once and sorted; exchange() puts a space before the first and a
    // comma before the others.
    for (const char* comma = " "; const std::string& name : _silhouettes) credits << std::exchange(comma, ", ") << name;
    write(_out / "licences" / people.filename(), credits.str() + ".\n");
}

// The typefaces, which the client knows by these names, and the licences that travel with the game.
void Builder::copyFonts(const fs::path& packages, const fs::path& system) {
    const fs::path cinzel = packages / "@expo-google-fonts/cinzel", documents = system / "doc",
                   fonts = system / "fonts";
    const std::pair<const char*, fs::path> files[] = {
        {"fonts/Cinzel-Bold.ttf", cinzel / "700Bold/Cinzel_700Bold.ttf"},
        {"fonts/Carlito-Regular.ttf", fonts / "truetype/crosextra/Carlito-Regular.ttf"},
        {"fonts/Carlito-Bold.ttf", fonts / "truetype/crosextra/Carlito-Bold.ttf"},
        {"fonts/Carlito-Italic.ttf", fonts / "truetype/crosextra/Carlito-Italic.ttf"},
        {"fonts/LinLibertine-Bold.otf", fonts / "opentype/linux-libertine/LinLibertine_RB.otf"},
        {"fonts/DejaVuSans.ttf", fonts / "truetype/dejavu/DejaVuSans.ttf"},
        {"licences/Cinzel.txt", cinzel / "LICENSE_FONT"},
        {"licences/Carlito.txt", documents / "fonts-crosextra-carlito/copyright"},
        {"licences/LinLibertine.txt", documents / "fonts-linuxlibertine/copyright"},
        {"licences/DejaVu.txt", documents / "fonts-dejavu-core/copyright"},
        {"licences/mpg123.txt", documents / "libmpg123-dev/copyright"},
        {"licences/Pango.txt", documents / "libpango1.0-dev/copyright"},
        {"licences/GLib.txt", documents / "libglib2.0-dev/copyright"},
        {"licences/libsecret.txt", documents / "libsecret-1-dev/copyright"},
        {"licences/LGPL-2.1.txt", system / "common-licenses/LGPL-2.1"},
    };
    for (const auto& [name, source] : files) {
        std::ostringstream bytes;
        // Inserting a buffer that yields no characters sets failbit, so an empty source counts as
        // missing too.
        if (!(bytes << std::ifstream(source, std::ios::binary).rdbuf()))
            throw std::runtime_error("Missing file " + source.string());
        write(_out / name, bytes.view());
    }
}

void Builder::removeOld() {
    // Paths are compared by their spelling, so files given to the public keep() must begin with
    // _out as it is written here. Nothing in this class fills sounds; its files survive only
    // through that call.
    const std::set<fs::path> kept(_kept.begin(), _kept.end());
    // Collected first and removed afterwards, since deleting while the iterator walks the tree
    // leaves it open what it visits next.
    std::vector<fs::path> old;
    for (const char* folder : {"image", "resource_files", "download", "logo", "sounds", "stamps"}) {
        if (!fs::exists(_out / folder)) continue;
        for (const auto& entry : fs::recursive_directory_iterator(_out / folder))
            if (entry.is_regular_file() && !kept.contains(entry.path())) old.push_back(entry.path());
    }
    for (const fs::path& file : old) fs::remove(file);
}

void Builder::savePictures(const fs::path& folder, const std::string& only) {
    for (const auto& [group, pictures] : _groups)
        if (group.starts_with(only))
            for (const Region& region : draw(pictures, 1, false))
                write(folder / (region.name + ".png"), png(region.canvas));
}

// Finds all places before it draws, because the height of the sheet is known only after the last
// row.
void Builder::saveSheets(const fs::path& folder, const std::string& only) {
    constexpr double width = 1500, margin = 10, caption = 16;
    for (const auto& [group, pictures] : _groups) {
        if (!group.starts_with(only)) continue;
        std::vector<Region> regions = draw(pictures, 1, false);
        struct Place {
            double x, y;
        };
        std::vector<Place> places;
        double x = margin, y = margin, high = 0;
        for (const Region& region : regions) {
            const double wide = std::max(region.canvas.width, region.name.size() * 6.8) + margin;
            // The test x > margin keeps a picture too wide for the sheet from leaving an empty row
            // above it.
            if (x + wide > width && x > margin) x = margin, y += high + margin + caption, high = 0;
            places.push_back({x, y});
            x += wide;
            high = std::max(high, region.canvas.height);
        }
        Canvas sheet(width, y + high + caption + margin, 1);
        sheet.rect(0, 0, width, sheet.height).fill(hex(0x84705c));
        for (std::size_t i = 0; i < regions.size(); ++i) {
            const Canvas& picture = regions[i].canvas;
            cairo_save(sheet.cairo());
            cairo_translate(sheet.cairo(), places[i].x, places[i].y);
            // Half light and half dark ground, to show how soft edges and see-through parts look
            // on either.
            sheet.rect(0, 0, picture.width / 2, picture.height).fill(hex(0xe6d3b0));
            sheet.rect(picture.width / 2, 0, picture.width / 2, picture.height).fill(hex(0x2c211d));
            sheet.paint(picture);
            const std::string& name = regions[i].name;
            addLetters(sheet.cairo(), name, std::max(picture.width, name.size() * 6.8) / 2, picture.height + 12, 7.2,
                       false);
            sheet.fill(white);
            cairo_restore(sheet.cairo());
        }
        write(folder / (group + ".png"), png(sheet));
    }
}

}  // namespace korvadia::art
