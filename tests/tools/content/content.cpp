#include "zqAnimationSequenceBezier.h"
#include "zqFramekitHelper.h"
#include "zqSimpleCrypt.h"
#include "zqSvgReader.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QProcess>
#include <QTemporaryDir>

namespace {

struct MakeContent : testing::Test
{
    void write(const QString& name, const QByteArray& bytes) const
    {
        const QString path = m_dir.filePath("source/" + name);
        QDir().mkpath(QFileInfo(path).path());
        ASSERT_TRUE(zqSimpleCrypt::instance()->writeFile(path, bytes));
    }
    QString target(const QString& name) const { return m_dir.filePath("target/" + name); }

    QTemporaryDir m_dir;
};

QByteArray square(int x)
{
    return "<svg width='100' height='100'><rect fill='#ff0000' width='50' height='50' x='" + QByteArray::number(x)
        + "'/></svg>";
}
} // namespace

TEST_F(MakeContent, TurnsATreeOfDrawingsIntoEncipheredContent)
{
    write("icons/box.svg", square(0));
    write("dance.zqva4/f00.svg", square(0));
    write("dance.zqva4/f01.svg", square(50));
    write("dance.zqva4/animation.ini", "bpm=120\n");
    write("show.ild/f00.svg", square(25));
    ASSERT_EQ(QProcess::execute(MAKECONTENT, {"--encipher", m_dir.filePath("source"), m_dir.filePath("target")}), 0);

    EXPECT_EQ(zqSvgReader::loadSvg(target("icons/box.svg"), zqSvgReader::FitPage).totalPoints(), 4);
    zqAnimationSequenceBezier dance;
    ASSERT_TRUE(dance.load(target("dance.zqva4.zqs")));
    EXPECT_EQ(dance.frames().size(), 2u);
    EXPECT_FLOAT_EQ(dance.bpm, 120);

    const auto frames = zqFramekitHelper::convertFramekitToOpenlase(zqFramekitHelper::readIldaFile(target("show.ild")));
    ASSERT_EQ(frames.size(), 1u);
    float lit = 0;
    for (size_t i = 1; i < frames[0].size(); ++i) {
        const OLPoint& a = frames[0][i - 1];
        const OLPoint& b = frames[0][i];
        if (b.color != 0) {
            EXPECT_EQ(b.color, 0xFFFF0000u);
            lit += std::hypot(b.x - a.x, b.y - a.y);
        }
    }
    EXPECT_NEAR(lit, 4, 0.01f) << "the way round the square";
}

TEST_F(MakeContent, FailsWithoutDrawings)
{
    write("empty.ild/readme.txt", "no drawing here");
    EXPECT_NE(QProcess::execute(MAKECONTENT, {m_dir.filePath("source"), m_dir.filePath("target")}), 0);
    EXPECT_NE(QProcess::execute(MAKECONTENT, {m_dir.filePath("nothing"), m_dir.filePath("target")}), 0);
}
