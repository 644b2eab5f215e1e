#include "zqMyMediaVisGroup.h"

#include "zqDialogs.h"
#include "zqIldaObject.h"
#include "zqMediaFile.h"
#include "zqPreviewProvider.h"
#include "zqService.h"
#include "zqTools.h"
#include "zqVisImporter.h"

#include <QDir>

#include <algorithm>

static constexpr int FirstCheckMs = 1000; ///< the window stands by then
static constexpr int CheckMs = 20;
static constexpr int FilesPerCheck = 50; ///< take some milliseconds
static constexpr int ReportDelayMs = 1000; ///< gathers damaged files for one message

zqMyMediaVisGroup::zqMyMediaVisGroup(QObject* parent)
    : zqVisGroup("imports", parent)
{
    set_title(tr("Imported"));
    update_emptyText(tr("Drawings, shows and pictures that you bring in on the page Import are listed here."));
    m_reportTimer.setSingleShot(true);
    m_reportTimer.setInterval(ReportDelayMs);
    connect(&m_reportTimer, &QTimer::timeout, this, &zqMyMediaVisGroup::reportAside);
    m_checkTimer.setSingleShot(true);
    connect(&m_checkTimer, &QTimer::timeout, this, &zqMyMediaVisGroup::checkSome);
    connect(this, &zqVisGroup::visualizerRemoved, this, &zqMyMediaVisGroup::removeMusic);
}

QString zqMyMediaVisGroup::asideFolder()
{
    return zqTools::storageLocation() + "/unreadable";
}

void zqMyMediaVisGroup::initSubmanager()
{
    migrateToImportsDir();
    const QString folder = zqVisImporter::getImportDirPath();
    importer()->addPictures(folder);
    importer()->addZqva2Files(folder, true, true);
    importer()->addSvgFiles(folder, true, true);
    for (const QString& path : zqMediaFile::filesIn(folder, zqMediaFile::Ilda))
        importer()->addIldFromFile(path, true);
    if (const auto* previews = findService<zqPreviewProvider>()) {
        connect(previews, &zqPreviewProvider::previewFailed, this, &zqMyMediaVisGroup::putAside);
        connect(previews, &zqPreviewProvider::previewGenerated, this,
            [this](const QString& id) { manager()->setMissing(id, false); });
        m_unchecked = manager()->ids();
        m_checkTimer.start(FirstCheckMs);
    }
}

/// Moves a file under its own name, or under the next free one, as "logo (2).svg"; false when it had to stay.
static bool moveInto(const QString& folder, const QFileInfo& file)
{
    const QString title = zqMediaFile::title(file.fileName());
    const QString endings = file.fileName().mid(title.size());
    QString place = folder + "/" + file.fileName();
    for (int number = 2; QFile::exists(place); ++number)
        place = folder + "/" + title + " (" + QString::number(number) + ")" + endings;
    return QFile::rename(file.filePath(), place);
}

/// Earlier versions kept imports in two folders. What can't be moved stays there, for the next start.
void zqMyMediaVisGroup::migrateToImportsDir() const
{
    const QString imports = zqVisImporter::getImportDirPath();
    QDir().mkpath(imports);
    for (const char* name : {"svg", "ild"}) {
        const QDir folder(zqTools::storageLocation() + "/" + name);
        if (!zqTools::isStored(folder.path()))
            continue;
        for (const QFileInfo& file :
            folder.entryInfoList({"*.jpg", "*.jpeg", "*.png", "*.bmp", "*.svg", "*.ild"}, QDir::Files))
            moveInto(imports, file);
        QDir().rmdir(folder.path());
    }
}

/// A file that works has a picture. Those without one are drawn now, in the background, which finds the damaged ones.
void zqMyMediaVisGroup::checkSome()
{
    for (int i = 0; i < FilesPerCheck && !m_unchecked.isEmpty(); ++i)
        findService<zqPreviewProvider>()->getPreview(visualizers().value(m_unchecked.takeLast()));
    if (!m_unchecked.isEmpty())
        m_checkTimer.start(CheckMs);
}

void zqMyMediaVisGroup::putAside(const QString& path, bool isRead)
{
    if (!visualizers().contains(path))
        return;
    const zqMediaFile::Kind kind = zqMediaFile::kindOf(path);
    const bool isDrawing = kind == zqMediaFile::Svg || kind == zqMediaFile::Picture;
    // Shows, animations, the user's own files and what can't be read for now stay there: autoplay passes them by.
    if (isDrawing && isRead && zqTools::isStored(path)) {
        QDir().mkpath(asideFolder());
        if (!moveInto(asideFolder(), QFileInfo(path)))
            return;
        m_aside.append(QFileInfo(path).fileName());
        m_reportTimer.start();
    }
    // In playlists and on its hotkey it waits for a better copy.
    manager()->setMissing(path, true);
}

/// It came with the show. Shows may share it: theirs is named up to the first dot.
void zqMyMediaVisGroup::removeMusic(const zqVisualizeItem& removed) const
{
    const auto musicOf = [](const zqVisualizeItem& entry) {
        const bool isShow = zqMediaFile::kindOf(entry.filePath) == zqMediaFile::Ilda;
        return isShow ? zqIldaObject::musicPath(entry.filePath) : QString();
    };
    const QString music = musicOf(removed);
    const auto sharesIt = [&](const zqVisualizeItem& other) {
        return musicOf(other) == music;
    };
    if (QFile::exists(music) && std::none_of(visualizers().begin(), visualizers().end(), sharesIt))
        QFile::remove(music);
}

void zqMyMediaVisGroup::reportAside()
{
    const auto tell = [this](zqMediaFile::Kind kind, const QString& title, const QString& text) {
        QStringList names;
        for (const QString& name : qAsConst(m_aside))
            if (zqMediaFile::kindOf(name) == kind)
                names.append(name);
        if (!names.isEmpty())
            zqDialogs::instance()->warn(
                title, text.arg(names.join(", ")) + "\n" + tr("They are now in %1").arg(asideFolder()));
    };
    tell(zqMediaFile::Picture, tr("Can't load pixel files"), tr("Can't load pixel files: %1"));
    tell(zqMediaFile::Svg, tr("Can't load svg files"), tr("Can't load svg files: %1"));
    m_aside.clear();
}
