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

static constexpr int ReportDelayMs = 1000; ///< gathers damaged files for one message

zqMyMediaVisGroup::zqMyMediaVisGroup(QObject* parent)
    : zqVisGroup("imports", parent)
{
    set_title(tr("Imported"));
    update_emptyText(tr("Drawings, shows and pictures that you bring in on the page Import are listed here."));
    m_reportTimer.setSingleShot(true);
    m_reportTimer.setInterval(ReportDelayMs);
    connect(&m_reportTimer, &QTimer::timeout, this, &zqMyMediaVisGroup::reportAside);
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
    checkFiles();
}

/// Moves a file under its own name, or under the next free one; false when it had to stay.
static bool moveInto(const QString& folder, const QFileInfo& file)
{
    QString target = folder + "/" + file.fileName();
    for (int number = 2; QFile::exists(target); ++number)
        target = QString("%1/%2 (%3).%4").arg(folder, file.completeBaseName()).arg(number).arg(file.suffix());
    return QFile::rename(file.filePath(), target);
}

/// Earlier versions kept imports in two folders. What can't be moved stays there, for the next start.
void zqMyMediaVisGroup::migrateToImportsDir() const
{
    const QString imports = zqVisImporter::getImportDirPath();
    QDir().mkpath(imports);
    for (const char* name : {"svg", "ild"}) {
        const QDir folder(zqTools::storageLocation() + "/" + name);
        if (!folder.exists())
            continue;
        for (const QFileInfo& file :
            folder.entryInfoList({"*.jpg", "*.jpeg", "*.png", "*.bmp", "*.svg", "*.ild"}, QDir::Files))
            moveInto(imports, file);
        QDir().rmdir(folder.path());
    }
}

/// A file that works has a picture. Those without one are drawn now, in the background, which finds the damaged ones.
void zqMyMediaVisGroup::checkFiles()
{
    zqPreviewProvider* previews = findService<zqPreviewProvider>();
    if (!previews)
        return;
    connect(previews, &zqPreviewProvider::previewFailed, this, &zqMyMediaVisGroup::putAside);
    for (const zqVisualizeItem& entry : visualizers())
        previews->getPreview(entry);
}

void zqMyMediaVisGroup::putAside(const QString& path)
{
    const zqMediaFile::Kind kind = zqMediaFile::kindOf(path);
    const bool isDrawing = kind == zqMediaFile::Svg || kind == zqMediaFile::Picture;
    if (!isDrawing || !visualizers().contains(path))
        return;
    QDir().mkpath(asideFolder());
    if (!moveInto(asideFolder(), QFileInfo(path)))
        return;
    // In playlists and on its hotkey it waits for a better copy.
    manager()->setMissing(path, true);
    m_aside.append(QFileInfo(path).fileName());
    m_reportTimer.start();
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
