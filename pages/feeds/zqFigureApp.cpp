#include "zqFigureApp.h"

#include "zqAbstractApi.h"
#include "zqFigureVisualizer.h"
#include "zqFontControl.h"
#include "zqNotificationManager.h"
#include "zqService.h"
#include "zqSimpleCrypt.h"
#include "zqTools.h"
#include "zqWebAccess.h"

#include <qqml.h>

zqFigureApp::zqFigureApp(const QString& appId, const QString& title, const QString& groupId,
    const std::vector<Figure>& figures, QObject* parent)
    : zqVisGroupApp(appId, title, {}, parent)
    , m_group(new zqVisGroup(groupId, this))
    , m_fontCtrl(new zqFontControl(appId, zqFontControl::MODE_DEFAULT, this))
{
    qmlRegisterAnonymousType<zqFontControl>("Corvane", 1);
    hasFxSupport = false; // the page that this one is part of has it
    m_group->set_title(title);
    for (const Figure& figure : figures)
        addFigure(figure);
    visGroups()->append(m_group);
}

static QString pathOf(const QString& emblem)
{
    return zqTools::resourceDir() + '/' + emblem;
}

QString zqFigureApp::findEmblem(const QString& emblem)
{
    return zqSimpleCrypt::locate(pathOf(emblem));
}

void zqFigureApp::addFigure(const Figure& figure)
{
    const auto visualizer = std::make_shared<zqFigureVisualizer>(figure.name, pathOf(figure.emblem));
    m_fontCtrl->init(visualizer.get());
    connect(visualizer.get(), &zqFigureVisualizer::figureWanted, this, [this, symbol = figure.symbol] { ask(symbol); });
    m_figures[figure.symbol] = visualizer.get();

    zqVisualizeItem item(figure.name, figure.name, visualizer);
    item.enabled = isVisualizerEnabled(item.id, true);
    m_group->addVisualizer(item, false);
}

void zqFigureApp::follow(const zqAbstractApi* api)
{
    if (auto* notifications = findService<zqNotificationManager>())
        connect(api, &zqAbstractApi::canceled, notifications, [notifications](const QString& reason) {
            notifications->showTrouble(reason, reason == zqWebAccess::noServer());
        });
}

void zqFigureApp::show(const QString& symbol, const QStringList& texts)
{
    if (zqFigureVisualizer* figure = m_figures.value(symbol))
        figure->setTexts(texts);
}

bool zqFigureApp::hasShow() const
{
    const zqVisualizeItem shown = m_group->manager()->currentVisualizeItem();
    const auto* figure = dynamic_cast<const zqFigureVisualizer*>(shown.visualizer.get());
    return figure && !figure->texts().isEmpty();
}

void zqFigureApp::resetSettings()
{
    zqVisGroupApp::resetSettings();
    m_fontCtrl->reset();
}
