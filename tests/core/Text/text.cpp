#include "zqSvgFontManager.h"
#include "zqTextLabel.h"

#include <gtest/gtest.h>

namespace {

struct Text : testing::Test
{
    Text()
        : fonts(RESOURCES_DIR)
    {
        fonts.addFont({"Myriad", "myriad", true, 0.36f});
        fonts.addFont({"Ubuntu", "ubuntu", false, 0.36f});
    }
    zqSvgFontManager fonts;
};
} // namespace

TEST_F(Text, StandsAtItsPositionWithItsCapitalHeight)
{
    zqTextLabel label("HH", 0.1f, {0.2f, 0.3f});
    const zqRect box = label.getFrame().dim();
    EXPECT_NEAR(box.left(), 0.2f, 1e-5f);
    EXPECT_NEAR(box.bottom(), 0.3f, 1e-5f);
    EXPECT_NEAR(label.getHeight(), 0.1f, 1e-3f);
    EXPECT_NEAR(label.getWidth(), box.width(), 1e-5f);
    label.setFont(2);
    EXPECT_NEAR(label.getHeight(), 0.1f, 1e-3f) << "in every font";

    label.setPosition({0.5f, 0.5f});
    EXPECT_NEAR(label.getFrame().dim().left(), 0.5f, 1e-5f);
    label.setText("p");
    EXPECT_NEAR(label.getFrame().dim().bottom(), 0.5f, 1e-5f) << "the box holds what hangs below the baseline";
    EXPECT_GT(label.baseline(), 0.01f);
    label.clear();
    EXPECT_EQ(label.getWidth(), 0);
}

TEST_F(Text, LetterSpaceWidensTheGaps)
{
    zqTextLabel label("HH", 0.1f);
    const float narrow = label.getWidth();
    label.setLetterSpace(3);
    EXPECT_NEAR(label.getWidth() - narrow, 0.36f * 2 * 0.1f / 2, 1e-5f);
}

TEST_F(Text, UnknownCharactersOnlyAdvance)
{
    const zqTextLabel known("HH", 0.1f);
    const zqTextLabel gap("H\u4e16H", 0.1f);
    EXPECT_EQ(gap.getDrawingData().size(), known.getDrawingData().size());
    EXPECT_GT(gap.getWidth(), known.getWidth());
}

TEST_F(Text, LettersThatItsFontLacksTakeTheWholeTextToTheFirstFont)
{
    fonts.addFont({"Pacifico", "pacifico", false, 0.36f});
    const auto fontsOf = [this](const QString& text) {
        QList<int> indices;
        for (const auto& letter : fonts.spell(3, text))
            indices.append(letter.font);
        return indices;
    };
    EXPECT_EQ(fontsOf("Hé!"), QList<int>({3, 3, 3}));
    EXPECT_EQ(fontsOf("Łó!"), QList<int>({0, 0, 0}));
    EXPECT_EQ(fontsOf("I ♥"), QList<int>({3, 3, 0})) << "a sign goes with any letters";
    EXPECT_EQ(fontsOf("a世"), QList<int>({3, 3})) << "no font has it";
    EXPECT_EQ(zqSvgFontManager::instance()->spell(99, "a").front().font, 0);

    zqTextLabel label("Привет", 0.1f);
    const float width = label.getWidth();
    label.setFont(3);
    EXPECT_GT(width, 0.3f);
    EXPECT_EQ(label.getWidth(), width);
}

TEST_F(Text, WritesAccentsThatComeApartFromTheirLetters)
{
    const zqTextLabel composed("Zürich é", 0.1f);
    const zqTextLabel apart("Zu\u0308ri\u200bch\ufe0f e\u0301", 0.1f);
    EXPECT_EQ(apart.getDrawingData().size(), composed.getDrawingData().size());
    EXPECT_EQ(apart.getWidth(), composed.getWidth());
}

TEST_F(Text, DrawsInItsColourInLaserCoordinates)
{
    zqTextLabel label("I", 0.5f, {0.5f, 0.25f});
    label.setColor(0x00FF00);
    ASSERT_EQ(label.getDrawingData().size(), 1u);
    const OLPoint& top = label.getDrawingData()[0].front();
    EXPECT_NEAR(top.x, 0, 1e-4f);
    EXPECT_NEAR(top.y, 0.5f, 1e-4f);
    EXPECT_EQ(top.color, 0x00FF00u);
}

TEST_F(Text, FontManagerListsItsFonts)
{
    EXPECT_EQ(fonts.titles(false), QStringList({"Roboto", "Myriad", "Ubuntu"}));
    EXPECT_EQ(fonts.titles(true), QStringList({"Roboto", "Ubuntu"}));
    EXPECT_EQ(fonts.counterFontIndex(), 1);
    EXPECT_EQ(fonts.font(99).prefix(), "roboto");
}

TEST_F(Text, EveryFontHoldsItsCharacters)
{
    const auto countOf = [this](const char* prefix, const QString& text) {
        const int font = int(fonts.fonts().size());
        fonts.addFont({prefix, prefix, false, 0.36f});
        int known = 0;
        for (const uint character : text.toUcs4())
            known += !fonts.font(font).glyph(character)->paths.empty();
        return known;
    };
    const QString latin = "AZaz09!?&%@ÄÖÜäöüßéèçñå";
    for (const char* prefix :
        {"roboto", "ubuntu", "pacifico", "brixtonoutline", "poppins", "doris", "elixia", "reeniebeanie", "brave"})
        EXPECT_EQ(countOf(prefix, latin), latin.size()) << prefix;
    EXPECT_EQ(countOf("myriad", "0123456789:KM"), 13);
    EXPECT_EQ(countOf("roboto", "Привет, Ωμέγα €"), 13);
    EXPECT_EQ(countOf("roboto", "ΐΰςђћљњџșțąłğ"), 13) << "it stands in for all others";
}
