#include "../../figures/support/Stage.h"
#include "zqMediaFile.h"
#include "zqTools.h"

#include <QDirIterator>
#include <gtest/gtest.h>

#include <bitset>

namespace {

constexpr int Cells = 40; ///< each way
constexpr int LeastFps = 25;
constexpr int MostTicks = 20000; ///< of a show's clock

/// Where on the wall a frame is lit.
using Picture = std::bitset<Cells * Cells>;

Picture pictureOf(const zqVertexFrame& frame)
{
    Picture picture;
    for (const zqVertex& point : frame) {
        const auto cell = [](float x) {
            return size_t(std::clamp(int((x + 1) / 2 * Cells), 0, Cells - 1));
        };
        if (!point.isBlank())
            picture.set(cell(point.x()) * Cells + cell(point.y()));
    }
    return picture;
}

QStringList showsIn(const QString& folder)
{
    QStringList paths;
    QDirIterator files(zqTools::resourceDir() + "/" + folder, {"*.zqs"}, QDir::Files, QDirIterator::Subdirectories);
    while (files.hasNext())
        paths.append(files.next());
    paths.sort();
    return paths;
}
} // namespace

struct EveryShow : testing::TestWithParam<const char*>
{
};

TEST_P(EveryShow, ScansFastAndLoopsWithoutAJerk)
{
    Stage stage;
    zqRendererOpenlase* renderer = stage.core->task()->renderer();
    const QStringList paths = showsIn(GetParam());
    ASSERT_GE(paths.size(), 3);
    for (const QString& path : paths) {
        SCOPED_TRACE(path.toStdString());
        stage.show(std::unique_ptr<zqVisualizer>(zqMediaFile::createVisualizer(path)));
        zqVisualizer* show = stage.core->task()->getBaseVisualizer();
        auto* pacer = show->findChild<zqAnimationBpmDelegator*>();

        std::vector<Picture> pictures;
        size_t longest = 0;
        int lit = 0;
        for (int last = -1, ticks = 0; pacer->currentFrame() >= last && ticks < MostTicks; pacer->onTimerUpdate()) {
            ++ticks;
            if (pacer->currentFrame() == last)
                continue;
            last = pacer->currentFrame();
            show->draw();
            const zqVertexFrame& frame = renderer->renderFrame(show->targetFPS());
            longest = std::max(longest, frame.size());
            pictures.push_back(pictureOf(frame));
            lit += pictures.back().any();
        }
        EXPECT_LE(longest, size_t(renderer->rate() / LeastFps));
        EXPECT_GE(lit, int(pictures.size()) * 9 / 10);
        size_t most = 0;
        for (size_t i = 1; i < pictures.size(); ++i)
            most = std::max(most, (pictures[i] ^ pictures[i - 1]).count());
        EXPECT_GT(most, 0u) << "nothing moves";
        EXPECT_LE((pictures.front() ^ pictures.back()).count(), most + most / 4) << "a jerk where it starts again";
    }
}

INSTANTIATE_TEST_SUITE_P(Folders, EveryShow, testing::Values("animations", "dancers", "ILDA", "ild/logos", "beamShow"));
