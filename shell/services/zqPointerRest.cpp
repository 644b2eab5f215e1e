#include "zqPointerRest.h"

#include <qqml.h>

static constexpr int PointerRestMs = 3000;

void zqPointerRest::registerMetaTypes()
{
    qmlRegisterType<zqPointerRest>("Corvane", 1, 0, "ZqPointerRest");
}

zqPointerRest::zqPointerRest(QQuickItem* parent)
    : QQuickItem(parent)
{
    m_rest.setSingleShot(true);
    m_rest.setInterval(PointerRestMs);
    connect(&m_rest, &QTimer::timeout, this, [this] { setPointer(Qt::BlankCursor); });
    connect(this, &QQuickItem::windowChanged, this, &zqPointerRest::watch);
}

zqPointerRest::~zqPointerRest()
{
    disconnect(this, &QQuickItem::windowChanged, this, nullptr);
    watch(nullptr);
}

void zqPointerRest::watch(QQuickWindow* window)
{
    if (m_window) {
        m_window->removeEventFilter(this);
        setPointer(Qt::ArrowCursor);
    }
    m_window = window;
    m_rest.stop();
    if (window) {
        window->installEventFilter(this);
        m_rest.start();
    }
}

void zqPointerRest::setPointer(Qt::CursorShape shape)
{
    if (m_window && m_window->cursor().shape() != shape)
        m_window->setCursor(shape);
}

bool zqPointerRest::eventFilter(QObject*, QEvent* event)
{
    if (event->type() == QEvent::MouseMove || event->type() == QEvent::MouseButtonPress) {
        setPointer(Qt::ArrowCursor);
        m_rest.start();
    }
    return false;
}
