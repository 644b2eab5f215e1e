#include "zqMainWindowLogic.h"

#include "zqSettingsWrapper.h"

#include <QGuiApplication>
#include <QScreen>

static constexpr int RoomyHeight = 730;
static constexpr int LargestSide = 9999;

zqMainWindowLogic::zqMainWindowLogic(QObject* parent)
    : QObject(parent)
{
    const QScreen* screen = QGuiApplication::primaryScreen();
    if (screen && screen->availableSize().height() > RoomyHeight)
        m_height = RoomyHeight;
    saveChanges();
    restore();
}

void zqMainWindowLogic::saveChanges()
{
    QSettings* settings = zqSettingsWrapper::instance()->settings();
    connect(this, &zqMainWindowLogic::widthChanged, this,
        [settings](int width) { settings->setValue("mainWindow/width", width); });
    connect(this, &zqMainWindowLogic::heightChanged, this,
        [settings](int height) { settings->setValue("mainWindow/height", height); });
    connect(this, &zqMainWindowLogic::splitViewStateChanged, this,
        [settings](const QByteArray& state) { settings->setValue("mainWindow/splitViewState", state); });
}

void zqMainWindowLogic::restore()
{
    const QSettings* settings = zqSettingsWrapper::instance()->settings();
    const int height = settings->value("mainWindow/height", get_height()).toInt();
    if (height >= 1 && height <= LargestSide)
        set_height(height);
    const int width = settings->value("mainWindow/width", get_width()).toInt();
    if (width >= 1 && width <= LargestSide)
        set_width(width);
    set_splitViewState(settings->value("mainWindow/splitViewState").toByteArray());
}
