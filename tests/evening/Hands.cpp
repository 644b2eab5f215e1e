#include "Hands.h"

#include "zqAppCore.h"

#include <QInputMethodEvent>
#include <QQmlApplicationEngine>
#include <QQuickItem>
#include <QQuickWindow>
#include <QTest>

#include <algorithm>
#include <vector>

static constexpr int StrokePointMs = 15;
static constexpr int LongestStroke = 60;
static constexpr int LongestHoldMs = 900;

/// What people press, pull, draw on and write in.
static constexpr const char* Controls[] = {
    "QQuickAbstractButton", "QQuickComboBox", "QQuickSlider", "QQuickMouseArea", "QQuickTextInput", "QQuickTextEdit"};

static const QStringList Texts{"Ravelin", "3", "0", "-1", "1e9", "Good evening!\nIt is late.",
    "https://news.example/feed", QString::fromUtf8("¿Ünïcödé? 日本 🎉"), QString(3000, 'W'), "' OR 1=1; <b>%1</b> %n \\",
    " "};

Hands::Hands(Chance& chance)
    : m_chance(chance)
{
    connect(&m_strokeTimer, &QTimer::timeout, this, &Hands::moveOn);
}

QQuickWindow* Hands::window()
{
    const auto windows = zqAppCore::instance()->qmlEngine()->rootObjects();
    return windows.isEmpty() ? nullptr : qobject_cast<QQuickWindow*>(windows.constFirst());
}

void Hands::clickAnywhere()
{
    if (m_strokeTimer.isActive())
        return;
    const QPoint place(m_chance.any(window()->width()), m_chance.any(window()->height()));
    QTest::mouseClick(window(), m_chance.onceIn(8) ? Qt::RightButton : Qt::LeftButton, {}, place);
    // Its closing button may have been hit.
    window()->show();
}

static void gatherControls(const QQuickItem* below, std::vector<QQuickItem*>& controls)
{
    for (QQuickItem* item : below->childItems()) {
        if (!item->isVisible())
            continue;
        if (std::any_of(std::begin(Controls), std::end(Controls), [&](auto type) { return item->inherits(type); }))
            controls.push_back(item);
        gatherControls(item, controls);
    }
}

void Hands::useControl()
{
    if (m_strokeTimer.isActive())
        return;
    std::vector<QQuickItem*> controls;
    gatherControls(
        m_chance.onceIn(4) ? window()->contentItem() : window()->property("appsStackLayout").value<QQuickItem*>(),
        controls);
    if (controls.empty())
        return;
    const QQuickItem* control = m_chance.of(controls);
    const QPointF place(control->width() * m_chance.any(100) / 100, control->height() * m_chance.any(100) / 100);
    const bool isText = control->inherits("QQuickTextInput") || control->inherits("QQuickTextEdit");
    QTest::mouseClick(window(), Qt::LeftButton, {}, control->mapToScene(place).toPoint());
    if (isText)
        type();
}

/// Into the field that has the keys, in one go, as input methods do.
void Hands::type()
{
    QInputMethodEvent event;
    event.setCommitString(m_chance.of(Texts));
    if (QObject* field = window()->focusObject())
        QCoreApplication::sendEvent(field, &event);
    if (m_chance.any(2))
        QTest::keyClick(window(), Qt::Key_Return);
}

void Hands::beginStroke()
{
    const auto* page = window()->property("appsStackLayout").value<QQuickItem*>();
    if (m_strokeTimer.isActive())
        return;
    m_place = page->mapToScene({page->width() * m_chance.any(100) / 100, page->height() * m_chance.any(100) / 100});
    m_direction = QPointF(m_chance.any(21) - 10, m_chance.any(21) - 10);
    m_strokePoints = m_chance.any(LongestStroke);
    QTest::mousePress(window(), Qt::LeftButton, {}, m_place.toPoint());
    m_strokeTimer.start(StrokePointMs);
}

void Hands::moveOn()
{
    m_direction += QPointF(m_chance.any(7) - 3, m_chance.any(7) - 3);
    m_place += m_direction;
    const QRect area(QPoint(), window()->size());
    if (m_strokePoints-- > 0 && area.contains(m_place.toPoint()))
        return QTest::mouseMove(window(), m_place.toPoint());
    m_strokeTimer.stop();
    QTest::mouseRelease(window(), Qt::LeftButton, {}, m_place.toPoint());
}

void Hands::pressKey()
{
    static const std::vector<int> Named{Qt::Key_Escape, Qt::Key_Escape, Qt::Key_Space, Qt::Key_Return, Qt::Key_Left,
        Qt::Key_Right, Qt::Key_Up, Qt::Key_Down, Qt::Key_Tab, Qt::Key_Backspace, Qt::Key_Delete, Qt::Key_PageDown};
    const int key = m_chance.any(2) ? m_chance.of(Named) : Qt::Key_0 + m_chance.any(Qt::Key_Z - Qt::Key_0);
    QTest::keyClick(window(), Qt::Key(key));
}

void Hands::holdKey()
{
    static constexpr Qt::Key Keys[] = {Qt::Key_Left, Qt::Key_Right, Qt::Key_Up, Qt::Key_Down, Qt::Key_Space,
        Qt::Key_Space, Qt::Key_A, Qt::Key_D, Qt::Key_W, Qt::Key_S};
    const Qt::Key key = m_chance.of(Keys);
    QTest::keyPress(window(), key);
    QTimer::singleShot(m_chance.any(LongestHoldMs), this, [key] { QTest::keyRelease(window(), key); });
}
