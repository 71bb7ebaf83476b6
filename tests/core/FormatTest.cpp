#include <gtest/gtest.h>
#include <zlib.h>

#include "core/Amf3.h"
#include "core/Gzip.h"
#include "core/Xml.h"

namespace korvadia {
namespace {

using namespace std::string_literals;

TEST(Amf3, ReadsClassesAndWhatIsReferredToAgain) {
    const auto bytes =
        "\x0A\x2B\x03"
        "C\x05id\x07god"  // a class with two members that allows others
        "\x04\xFF\xFF\xFF\xFB\x06\x09Hera"
        "\x09same\x0A\x01\x04\x07\x06\x06\x01"                        // the same class and text again
        "\x09list\x09\x05\x01\x0A\x02\x05\x3F\xF8\0\0\0\0\0\0\x01"s;  // the same object again
    EXPECT_EQ(readAmf3(bytes).view().write(),
              R"({"id":-5,"god":"Hera","same":{"id":7,"god":"Hera"},"list":[{"id":7,"god":"Hera"},1.5]})");
    for (std::size_t size = 0; size < bytes.size(); ++size) EXPECT_THROW(readAmf3(bytes.substr(0, size)), Amf3Error);
    EXPECT_THROW(readAmf3("\x0A\x0B\x01\x03"
                          "a\x0A\x00\x01"s),
                 Amf3Error);  // an object that contains itself
}

TEST(Amf3, WritesWhatItReads) {
    EXPECT_EQ(writeAmf3(JsonValue::parse(R"({"LOGIN":true})")), "\x0A\x0B\x01\x0BLOGIN\x03\x01"s);
    const std::string islands =
        R"({"7":{"name":"Θήρα","xy":[127,128,16383,16384,2097151,2097152,268435455,268435456]},)"
        R"("8":{"name":"Θήρα","xy":[-1,-268435456,-268435457,0.25,"",null,false,{}]}})";
    EXPECT_EQ(readAmf3(writeAmf3(JsonValue::parse(islands))).view().write(), islands);
}

std::string packed(const std::string& text) {
    std::string bytes(text.size() + 100, '\0');
    z_stream stream{};
    deflateInit2(&stream, 9, Z_DEFLATED, 16 + MAX_WBITS, 9, Z_DEFAULT_STRATEGY);
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(text.data()));
    stream.avail_in = static_cast<uInt>(text.size());
    stream.next_out = reinterpret_cast<Bytef*>(bytes.data());
    stream.avail_out = static_cast<uInt>(bytes.size());
    deflate(&stream, Z_FINISH);
    bytes.resize(stream.total_out);
    deflateEnd(&stream);
    return bytes;
}

TEST(Gzip, UnpacksWhatIsGzipAndNothingElse) {
    const std::string text(100000, 'a');
    const std::string bytes = packed(text);
    EXPECT_EQ(unpack(bytes), text);
    EXPECT_EQ(unpack(bytes, text.size()), text);
    EXPECT_THROW(unpack(bytes, text.size() - 1), GzipError);
    EXPECT_THROW(unpack(bytes.substr(0, bytes.size() - 9)), GzipError);
    for (const auto& other : {""s, "{}"s, bytes.substr(0, 17)}) EXPECT_EQ(unpack(other), other);
}

TEST(Xml, GivesNamedElementsAndAttributes) {
    const auto atlas = Xml::parse(
        "\xEF\xBB\xBF<?xml version='1.0'?><!-- town --><Atlas path='a&amp;b'>"
        "<SubTexture name='wall' x='3'/><Other/><SubTexture name='gate'/></Atlas>");
    EXPECT_EQ(atlas.attribute("path"), "a&b");
    const auto regions = atlas.children("SubTexture");
    ASSERT_EQ(regions.size(), 2u);
    EXPECT_EQ(regions[0].attribute("x"), "3");
    EXPECT_EQ(regions[1].attribute("x"), "");
    for (const char* wrong : {"", "plain", "<a><b></a>", "<a"}) EXPECT_THROW(Xml::parse(wrong), XmlError) << wrong;
}

}  // namespace
}  // namespace korvadia
