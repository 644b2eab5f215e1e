#include "zqVisualizersApp.h"

#include "visualizerTable.h"

#include <qqml.h>

static zqVisGroup* createGroup(QObject* parent)
{
    auto* group = new zqVisGroup("visualizers", parent);
    group->set_title(zqVisualizersApp::tr("Visualizers"));
    QMap<QString, zqVisualizeItem> entries;
    for (zqVisualizer* visualizer : createVisualizers())
        insertVisualizer(visualizer, entries);
    for (const zqVisualizeItem& entry : qAsConst(entries))
        group->addVisualizer(entry);
    return group;
}

zqVisualizersApp::zqVisualizersApp(QObject* parent)
    : zqVisGroupApp("visualizersApp", tr("Visualizers"), {createGroup(parent)}, parent)
{
    qmlRegisterAnonymousType<zqVisualizersApp>("Corvane", 1);
}
