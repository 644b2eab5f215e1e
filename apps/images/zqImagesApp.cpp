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

/// Emblems whose files are found by the names that the feeds of live numbers use.
static const QHash<QString, QString> Names{{"airbus", "Airbus"}, {"alibaba", "Alibaba"}, {"amazon", "Amazon"},
    {"amd", "AMD"}, {"apple", "Apple"}, {"bank of america", "Bank of America"}, {"boeing-logo", "Boeing"},
    {"disney logo", "Disney"}, {"dropbox", "Dropbox"}, {"ea", "EA"}, {"fitbit", "Fitbit"}, {"ford", "Ford"},
    {"general electric", "General Electric"}, {"google", "Google"}, {"gopro", "GoPro"}, {"lyft 2", "Lyft"},
    {"marriott", "Marriott"}, {"mastercard", "Mastercard"}, {"mcdonalds", "McDonald's"}, {"micron", "Micron"},
    {"microsoft", "Microsoft"}, {"netflix logo", "Netflix"}, {"nvidia", "Nvidia"}, {"qualcomm", "Qualcomm"},
    {"snap", "Snap"}, {"square", "Square"}, {"starbucks2", "Starbucks"}, {"symantec", "Symantec"},
    {"tesla logo", "Tesla"}, {"uber logo", "Uber"}, {"visa", "Visa"}, {"youtube", "YouTube"}, {"zynga", "Zynga"}};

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
    group->importer()->setNames(Names);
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
