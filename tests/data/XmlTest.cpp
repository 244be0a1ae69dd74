/*
 * Checks how elements are reached by name and position, and which texts and namespaces they give.
 * A broken document gives an element that doesn't exist but still answers each question with
 * something empty, so callers can chain calls without testing every step.
 */
#include "platform/data/Xml.h"

#include <gtest/gtest.h>

namespace quenbrook {
namespace {

TEST(Xml, GivesElementsAttributesAndTexts)
{
    XmlElement atlas = XmlElement::parse(R"(<?xml version="1.0"?>
        <!DOCTYPE atlas SYSTEM "file:///etc/passwd">
        <TextureAtlas imagePath="a&amp;b.png" xmlns="http://one" xmlns:two="http://two">
            <!-- first --><SubTexture name="chip" x="3" y="-1.5"/>
            <two:info>top <b>bold</b><![CDATA[<end>]]></two:info>
            <SubTexture name="bomb" x="70"/>
        </TextureAtlas>)");
    ASSERT_TRUE(atlas.exists());
    EXPECT_EQ(atlas.name(), "TextureAtlas");
    EXPECT_EQ(atlas["imagePath"].toText(), "a&b.png");
    // The comment and the blanks between the elements don't count as children.
    EXPECT_EQ(atlas.children().size(), 3u);
    EXPECT_EQ(atlas.children("SubTexture")[1]["x"].toInt(), 70);
    EXPECT_FALSE(atlas.children("SubTexture")[1]["y"].isPresent());
    EXPECT_EQ(atlas.child("SubTexture")["y"].toReal(), -1.5);
    EXPECT_EQ(atlas.child("SubTexture").nameSpace(), "http://one");

    XmlElement info = atlas.child("info");
    // The element taken out before has to outlive the variable it came from.
    atlas = XmlElement::parse("");
    EXPECT_EQ(info.nameSpace(), "http://two");
    // The text leaves out what stands inside the nested element but includes the CDATA part;
    // toText() gives the markup as written.
    EXPECT_EQ(info.text(), "top <end>");
    EXPECT_EQ(info.toText(), "<two:info>top <b>bold</b><![CDATA[<end>]]></two:info>");
}

TEST(Xml, AnswersWithNothingForWhatIsMissingOrBroken)
{
    for (const char* text : {"", "plain", "<a>", "<a></b>", "<a b=c/>", "<a/", "\xFF\xFE<"}) {
        XmlElement missing = XmlElement::parse(text);
        EXPECT_FALSE(missing.exists()) << text;
        EXPECT_EQ(missing.child("info")["face"].isPresent(), false);
        EXPECT_EQ(missing.name() + missing.text() + missing.toText() + missing.nameSpace(), "");
        EXPECT_TRUE(missing.children().empty());
    }
    // So many open elements have to end in a refusal, not in an exhausted stack.
    std::string deep;
    for (int i = 0; i < 200000; ++i)
        deep += "<a>";
    EXPECT_FALSE(XmlElement::parse(deep).exists());
}

}
}
