#include "zqImagesApp.h"

#include "zqCore.h"
#include "zqVisImporter.h"

#include <QDir>
#include <qqml.h>

#include <algorithm>

/// The groups in their order; others follow by name.
static const QStringList Categories{"Vectors", "Surf", "Logos", "Crypto", "Brands", "Games", "Music", "Movies", "Misc"};
static const QStringList PlayedByItself{"Vectors", "Surf"}; ///< unless the user chooses others
/// What the last group shows as well.
static const QString TestPatterns = "/ild/images/test patterns";
static const QString BurnDrawings = "/svg/burn/simple";

static void addShows(zqVisGroup* group, const QString& folder)
{
    for (const QFileInfo& file : QDir(folder).entryInfoList({"*.ild.zqs"}, QDir::Files))
        group->importer()->addIldFromFile(file.absoluteFilePath());
}

static zqVisGroup* createGroup(const QFileInfo& folder, QObject* parent)
{
    const QString name = folder.fileName();
    const QString title = name.left(1).toUpper() + name.mid(1);
    auto* group = new zqVisGroup("images_" + name, parent, PlayedByItself.contains(title));
    group->set_title(title);
    addShows(group, folder.absoluteFilePath());
    group->importer()->addZqva2Files(folder.absoluteFilePath());
    group->importer()->addSvgFiles(folder.absoluteFilePath());
    if (title == Categories.last()) {
        addShows(group, zqCore::instance()->resourceDir() + TestPatterns);
        group->importer()->addSvgFiles(zqCore::instance()->resourceDir() + BurnDrawings);
    }
    return group;
}

static std::vector<zqVisGroup*> createGroups(QObject* parent)
{
    std::vector<zqVisGroup*> groups;
    const QDir folders(zqCore::instance()->resourceDir() + "/images");
    for (const QFileInfo& folder : folders.entryInfoList(QDir::Dirs | QDir::NoDotAndDotDot, QDir::Name))
        groups.push_back(createGroup(folder, parent));
    const auto place = [](const zqVisGroup* group) {
        const int index = Categories.indexOf(group->get_title());
        return index < 0 ? Categories.size() : index;
    };
    std::stable_sort(
        groups.begin(), groups.end(), [&](const zqVisGroup* a, const zqVisGroup* b) { return place(a) < place(b); });
    return groups;
}

zqImagesApp::zqImagesApp(QObject* parent)
    : zqVisGroupApp("imagesApp", tr("Images"), createGroups(parent), parent)
{
    qmlRegisterAnonymousType<zqImagesApp>("Corvane", 1);
}
