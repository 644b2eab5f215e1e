#include "zqDrawingVisGroup.h"

#include "zqMediaFile.h"
#include "zqTools.h"
#include "zqVisImporter.h"

#include <QDir>

zqDrawingVisGroup::zqDrawingVisGroup(QObject* parent)
    : zqVisGroup("drawing", parent)
{
    set_title(tr("Drawings"));
    update_emptyText(tr("Drawings that you save on the page Draw are listed here."));
}

QString zqDrawingVisGroup::folder()
{
    return zqTools::storageLocation() + "/Drawings";
}

void zqDrawingVisGroup::initSubmanager()
{
    refreshDrawings();
    m_folderWatch.add(folder());
    connect(&m_folderWatch, &zqFolderWatch::changed, this, &zqDrawingVisGroup::refreshDrawings);
}

/// Adds what is new.
void zqDrawingVisGroup::refreshDrawings()
{
    for (const QString& name : QDir(folder()).entryList({"*.zqdr1", "*.ild"}, QDir::Files)) {
        const QString path = folder() + "/" + name;
        if (visualizers().contains(path))
            continue;
        if (zqMediaFile::kindOf(name) == zqMediaFile::Ilda)
            importer()->addIldFromFile(path, true);
        else
            importer()->addZqdr1(path);
    }
}
