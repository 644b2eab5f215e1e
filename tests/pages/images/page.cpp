#include "Settings.h"
#include "TestShell.h"
#include "zqCore.h"
#include "zqImagesApp.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QTemporaryDir>

struct ImagesPage : testing::Test
{
    ImagesPage() { zqCore::instance()->setResourceDir(resources.path()); }
    void add(const QString& path) const
    {
        const QString full = resources.filePath(path);
        QDir().mkpath(QFileInfo(full).path());
        QFile(full).open(QIODevice::WriteOnly);
    }

    FreshSettings fresh;
    TestShell shell;
    QTemporaryDir resources;
};

TEST_F(ImagesPage, ListsAGroupForEachFolderByCategory)
{
    for (const char* name : {"zebras/a.svg", "misc/b.svg.zqs", "movies/c.zqva4.zqs", "bears/d.svg", "surf/e.ild.zqs",
             "vectors/f.svg", "vectors/notes.txt"})
        add(QString("images/") + name);
    add("svg/burn/simple/g.svg");
    add("ild/images/test patterns/h.ild.zqs");

    const zqImagesApp page(nullptr);
    QStringList titles;
    QList<int> sizes;
    for (const zqVisGroup* group : page.visGroups()->items()) {
        titles << group->get_title();
        sizes << group->visualizers().size();
        EXPECT_EQ(group->get_isAutoEnabled(), titles.size() <= 2) << "only vectors and surf play by themselves";
        EXPECT_EQ(group->manager()->direction()->get_isActive(), group->get_title() == "Movies");
    }
    EXPECT_EQ(titles, QStringList({"Vectors", "Surf", "Movies", "Misc", "Bears", "Zebras"}));
    EXPECT_EQ(sizes, QList<int>({1, 1, 1, 3, 1, 1}));
    EXPECT_EQ(page.get_visGroup()->get_groupId(), "images_vectors");
}

TEST_F(ImagesPage, IsEmptyWithoutContent)
{
    const zqImagesApp page(nullptr);
    EXPECT_EQ(page.get_visGroup(), nullptr);
}
