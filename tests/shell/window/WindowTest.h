#pragma once

#include "zqAbstractApp.h"
#include "zqAppCore.h"
#include "zqAppManager.h"

#include <QQmlApplicationEngine>
#include <QQuickItem>
#include <QQuickWindow>
#include <QTest>
#include <gtest/gtest.h>

#include <memory>

class zqLaserController;

class TestPage : public zqAbstractApp
{
    Q_OBJECT
    ZQ_RANGE_PROPERTY(int, amount, 5, 0, 10)
public:
    TestPage(const QString& id, const QString& title, const QString& qml, QObject* parent)
        : zqAbstractApp(id, title, parent)
    {
        update_qml("qrc:/qml/" + qml);
        update_hasAutoMode(true);
    }
};

/// The whole program without its event loop; one for all tests, as there is one core in a process.
struct Program
{
    Program();
    /// The window looks at the services until it is gone.
    ~Program();

    std::string warnings; ///< of all QML files
    const zqPageTable pages;
    std::unique_ptr<QQmlApplicationEngine> engine = std::make_unique<QQmlApplicationEngine>();
    std::unique_ptr<zqAppCore> core = std::make_unique<zqAppCore>(engine.get(), nullptr);
    bool isLoaded = false;
};

/// Tests that click through the real window.
struct Window : testing::Test
{
    static void SetUpTestSuite() { program = std::make_unique<Program>(); }
    static void TearDownTestSuite() { program.reset(); }

    /// Puts back what a test before may have left: pop-ups, page, light, settings, hotkeys.
    void SetUp() override;

    void TearDown() override
    {
        EXPECT_EQ(program->warnings, "");
        program->warnings.clear();
    }

    static void settle(int milliseconds = 60) { QTest::qWait(milliseconds); }

    /// The first visible item whose property has that value; null when there is none.
    template <class Value> QQuickItem* find(const char* property, const Value& value, QQuickItem* below = nullptr) const
    {
        QQuickItem* top = below ? below : window->contentItem();
        if (top->property(property) == QVariant(value))
            return top;
        for (QQuickItem* child : top->childItems())
            if (QQuickItem* found = child->isVisible() ? find(property, value, child) : nullptr)
                return found;
        return nullptr;
    }
    QQuickItem* button(const QString& uniqueId) const { return find("uniqueId", uniqueId); }

    /// At a fraction of the item's size.
    void click(QQuickItem* item, double x = 0.5, double y = 0.5, Qt::MouseButton mouseButton = Qt::LeftButton) const
    {
        ASSERT_TRUE(item);
        QTest::mouseClick(window, mouseButton, {}, place(item, x, y));
        settle();
    }
    /// After which a hand means it that switches the laser on.
    void takeABreath() const;
    /// The laser, switched on by its button.
    const zqLaserController* lightLaser() const;
    static QPoint place(const QQuickItem* item, double x = 0.5, double y = 0.5)
    {
        return item->mapToScene({item->width() * x, item->height() * y}).toPoint();
    }
    /// Tiles are built one by one, while the window answers.
    QQuickItem* awaitText(const char* text) const
    {
        QQuickItem* item = nullptr;
        EXPECT_TRUE(QTest::qWaitFor([&] { return (item = find("text", QString(text))) != nullptr; })) << text;
        return item;
    }
    void clickText(const char* text) const { click(awaitText(text)); }
    void press(Qt::Key key, Qt::KeyboardModifiers modifiers = {}) const
    {
        QTest::keyClick(window, key, modifiers);
        settle(10);
    }

    static QString currentPage() { return program->core->currentApp()->appId(); }

    static constexpr QSize Size{1280, 1000}; ///< every page of the list is in sight
    static inline std::unique_ptr<Program> program;
    QQuickWindow* window = nullptr;
};
