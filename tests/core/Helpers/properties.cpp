#include "TunableObject.h"

#include <QJSEngine>
#include <QQmlEngine>
#include <QSignalSpy>
#include <cmath>
#include <gmock/gmock.h>

static QStringList warnings;
static void collect(QtMsgType, const QMessageLogContext&, const QString& text)
{
    warnings << text;
}

struct Properties : testing::Test
{
    Properties() { qInstallMessageHandler(collect); }
    ~Properties() override { qInstallMessageHandler(nullptr); }

    TunableObject object;
    QSignalSpy sizeChanges{&object, &TunableObject::sizeChanged};
};

TEST_F(Properties, AnnounceOnlyRealChanges)
{
    EXPECT_TRUE(object.set_size(3));
    EXPECT_FALSE(object.set_size(3));
    ASSERT_EQ(sizeChanges.count(), 1);
    EXPECT_EQ(sizeChanges[0][0].toFloat(), 3);
}

TEST_F(Properties, RefuseValuesOutsideTheirRange)
{
    for (const float refused : {0.4f, 5.1f, NAN, INFINITY}) {
        warnings.clear();
        EXPECT_FALSE(object.set_size(refused));
        EXPECT_EQ(object.get_size(), 1);
        EXPECT_THAT(warnings.join("").toStdString(), testing::HasSubstr("set_size min/max error"));
    }
    EXPECT_FALSE(object.set_plain(NAN));
    EXPECT_EQ(sizeChanges.count(), 0);
}

TEST_F(Properties, AreReachedByName)
{
    EXPECT_TRUE(object.setProperty("size", 2.5));
    EXPECT_EQ(object.property("size"), QVariant(2.5f));
    EXPECT_EQ(object.property("max_size"), QVariant(5.f));
    EXPECT_TRUE(object.isRealProperty("size"));
    EXPECT_FALSE(object.isRealProperty("count"));
    EXPECT_FALSE(object.isRealProperty("nothing"));

    warnings.clear();
    EXPECT_FALSE(object.setProperty("count", 4)); // read-only
    EXPECT_FALSE(object.setProperty("nothing", 4));
    EXPECT_FALSE(object.property("nothing").isValid());
    EXPECT_EQ(warnings.size(), 3);
}

TEST_F(Properties, AreReachedByNameFromScripts)
{
    QJSEngine engine;
    QQmlEngine::setObjectOwnership(&object, QQmlEngine::CppOwnership);
    engine.globalObject().setProperty("object", engine.newQObject(&object));
    EXPECT_TRUE(engine.evaluate("object.setProperty('size', 4)").toBool());
    EXPECT_EQ(engine.evaluate("object.property('size') + object.min_size").toNumber(), 4.5);
    EXPECT_FALSE(engine.evaluate("object.set_size(9)").toBool());
}
