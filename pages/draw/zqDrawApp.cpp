#include "zqDrawApp.h"

#include "zqCore.h"
#include "zqHeldKeys.h"
#include "zqSvgFontManager.h"

#include <QKeyEvent>
#include <qqml.h>

zqDrawApp::zqDrawApp(QObject* parent)
    : zqAbstractApp("drawApp", tr("Draw"), parent)
    , m_canvas(new zqDrawCanvas(this))
    , m_keys(new zqHeldKeys(this))
{
    qmlRegisterAnonymousType<zqDrawApp>("Corvane", 1);
    hasFxSupport = true;
    update_hasArrowKeys(true);
    update_qml("qrc:/qml/ZqDrawApp.qml");

    connect(m_canvas, &zqDrawCanvas::isDrawingChanged, this, &zqDrawApp::holdOutput);
    connect(m_keys, &zqHeldKeys::pressed, this, [this](int key) {
        if (key == Qt::Key_Space)
            m_canvas->toggleButton();
    });
}

QStringList zqDrawApp::fontList() const
{
    const zqSvgFontManager* fonts = zqSvgFontManager::instance();
    return fonts ? fonts->titles(true) : QStringList();
}

void zqDrawApp::startApp()
{
    m_canvas->start();
    holdOutput();
}

void zqDrawApp::stopApp()
{
    m_canvas->stop();
    holdOutput();
}

void zqDrawApp::holdOutput()
{
    get_isActive() && m_canvas->get_isDrawing() ? m_hold.take() : m_hold.giveBack();
}

void zqDrawApp::resetSettings()
{
    zqAbstractApp::resetSettings();
    m_canvas->resetSettings();
}

static bool isArrow(int key)
{
    return key == Qt::Key_Left || key == Qt::Key_Right || key == Qt::Key_Up || key == Qt::Key_Down;
}

bool zqDrawApp::handleKeyPress(QKeyEvent* event)
{
    if (event->key() != Qt::Key_Space && !isArrow(event->key()))
        return false;
    m_keys->press(event);
    if (isArrow(event->key()))
        m_canvas->stepCursor(m_keys->direction(), event->isAutoRepeat());
    return true;
}

bool zqDrawApp::handleKeyRelease(QKeyEvent* event)
{
    return m_keys->release(event);
}
