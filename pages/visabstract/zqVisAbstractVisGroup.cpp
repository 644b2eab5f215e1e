#include "zqVisAbstractVisGroup.h"

#include "zqVisAbstractKinds.h"

#include <QDir>

zqVisAbstractVisGroup::zqVisAbstractVisGroup(QObject* parent)
    : zqVisGroup("visabstract", parent)
{
    set_title(tr("Abstracts"));
    update_emptyText(tr("What you save on the page Abstracts is listed here."));
    connect(&m_folderWatch, &zqFolderWatch::changed, this, &zqVisAbstractVisGroup::refreshPresets);
}

void zqVisAbstractVisGroup::initSubmanager()
{
    for (const zqVisAbstractKind& kind : visAbstractKinds())
        m_folderWatch.add(kind.presetDirPath());
    refreshPresets();
}

void zqVisAbstractVisGroup::refreshPresets()
{
    for (const zqVisAbstractKind& kind : visAbstractKinds())
        addPresets(kind);
}

void zqVisAbstractVisGroup::addPresets(const zqVisAbstractKind& kind)
{
    const QDir folder(kind.presetDirPath());
    for (const QString& name : folder.entryList({"*.ini"}, QDir::Files | QDir::NoSymLinks)) {
        const QString path = folder.filePath(name);
        if (visualizers().contains(path))
            continue;
        zqVisualizeItem item(
            path, kind.title(name.section('.', 0, 0, QString::SectionSkipEmpty)), kind.createPreset(path));
        item.enabled = isVisualizerEnabled(path, true);
        item.isManuallyAdded = true;
        item.filePath = path;
        addVisualizer(item, false);
    }
}
