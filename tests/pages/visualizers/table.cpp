#include "visualizerTable.h"
#include "zqVisualizer.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QSet>

TEST(VisualizerTable, HoldsEachOnceAndWithAPicture)
{
    const QDir icons(QDir::cleanPath(TEST_DATA_DIR "/../../../../pages/visualizers/icons"));
    ASSERT_TRUE(icons.exists());
    QSet<QString> names;
    for (zqVisualizer* created : createVisualizers()) {
        const std::unique_ptr<zqVisualizer> visualizer(created);
        const QString name = visualizer->visualizerName();
        EXPECT_FALSE(names.contains(name)) << name.toStdString();
        names.insert(name);
        EXPECT_TRUE(icons.exists(name + ".svg"))
            << name.toStdString() << ": build/bin/look --icons pages/visualizers/icons draws it";
    }
}
