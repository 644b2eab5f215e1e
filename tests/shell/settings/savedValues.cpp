#include "SettingsTest.h"

#include <QMetaProperty>
#include <QSet>

/// What belongs to the present run only.
static const QSet<QByteArray> NotKept = {"isZoomValue", "isActive", "bpm", "isTapBpm", "cycle", "colorMode",
    "colorBalance", "isMaxMode", "preview", "currentIndex", "isGridVisible", "currentTestVisualizer", "objectName"};

/// Every object of the settings that QML reaches, by its path.
static QMap<QString, QObject*> objects(const zqSetup* setup)
{
    QMap<QString, QObject*> all{{"setup", const_cast<zqSetup*>(setup)}, {"bpm", setup->bpm()},
        {"colorFader", setup->colorFader()}, {"colorStyle", setup->colorStyle()}, {"hueColor", setup->hueColor()},
        {"projection", setup->projection()}, {"testPatterns", setup->testPatterns()}};
    for (const zqProjectorSetup* projector : setup->multipleProjectors()->projectors()->items()) {
        all["color" + projector->projectorId()] = projector->color();
        all["deadzone" + projector->projectorId()] = projector->deadzone();
        all["image" + projector->projectorId()] = projector->image();
    }
    return all;
}

static QMap<QString, QVariant> values(const zqSetup* setup)
{
    QMap<QString, QVariant> all;
    const auto found = objects(setup);
    for (auto object = found.begin(); object != found.end(); ++object) {
        const QMetaObject* meta = object.value()->metaObject();
        for (int i = 0; i < meta->propertyCount(); ++i) {
            const QMetaProperty property = meta->property(i);
            if (!(property.userType() & QMetaType::User) && !NotKept.contains(property.name()))
                all[object.key() + "." + property.name()] = property.read(object.value());
        }
    }
    return all;
}

/// Another value that the property takes.
static QVariant otherValue(const QObject* object, const QMetaProperty& property)
{
    const QVariant value = property.read(object);
    if (value.type() == QVariant::Bool)
        return !value.toBool();
    const QVariant max = object->property(QByteArray("max_") + property.name());
    const double lower = value.toDouble() - (property.userType() == QMetaType::Float ? 0.3 : 1);
    return max.isValid() && value == max ? lower : value.toDouble() + 1;
}

TEST_F(SettingsTest, ComeBackExactlyAsTheyWereSaved)
{
    int count = 0;
    for (const QString& path : objects(setup.get()).keys()) {
        const QMetaObject* meta = objects(setup.get())[path]->metaObject();
        for (int i = 0; i < meta->propertyCount(); ++i) {
            const QMetaProperty property = meta->property(i);
            if (!property.isWritable() || NotKept.contains(property.name()))
                continue;
            SCOPED_TRACE((path + "." + property.name()).toStdString());
            settings().clear();
            renewSetup();
            QObject* object = objects(setup.get())[path];
            const QVariant standard = property.read(object);
            property.write(object, otherValue(object, property));
            EXPECT_NE(property.read(object), standard);

            auto saved = values(setup.get());
            renewSetup();
            auto restored = values(setup.get());
            // Without a choice of its own the tint follows the colour.
            if (path == "hueColor" && property.name() == QByteArray("colorValue"))
                saved.remove("hueColor.colorShiftValue"), restored.remove("hueColor.colorShiftValue");
            for (const QString& name : saved.keys())
                EXPECT_EQ(saved[name], restored[name]) << name.toStdString();

            setup->restore(true);
            EXPECT_EQ(property.read(objects(setup.get())[path]), standard) << "after a reset";
            ++count;
        }
    }
    EXPECT_GT(count, 60);
}

TEST_F(SettingsTest, IgnoreWhatMakesNoSenseInTheFile)
{
    const struct
    {
        const char* key;
        QVariant stored;
        const char* path;
        const char* property;
        QVariant expected;
    } cases[] = {
        {"setup/zoom", 5, "setup", "zoomValue", 50},
        {"setup/zoom", "wide", "setup", "zoomValue", 50},
        {"setup/effectsQuantity", 0, "setup", "effectsQuantity", 2},
        {"setup/keystoneX", 150, "image", "keystoneXValue", 0},
        {"setup/1/maxR", 999, "color1", "maxRValue", 232},
        {"setup_colorFader/r", -1, "colorFader", "rValue", 100},
        {"setup_hueColor/mode", 5, "hueColor", "mode", 0},
        {"setup_hueColor/hue", 1531, "hueColor", "hueValue", -1},
        {"colorStyleSetup/baseColor", 1531, "colorStyle", "baseColor", 0},
        {"projectionSetup/x", 5, "projection", "x", 1},
        {"projectionSetup/y", "nan", "projection", "y", 0},
        {"bpm/manualBpm2", 400, "bpm", "manualBpm", 0},
        {"bpm/manualBpm2", "nan", "bpm", "manualBpm", 0},
        {"bpm/manualBpm2", 128.5, "bpm", "manualBpm", 128.5},
        {"bpm/bpmModifier", 0, "bpm", "bpmModifier", 100},
    };
    for (const auto& c : cases) {
        settings().clear();
        settings().setValue(c.key, c.stored);
        renewSetup();
        EXPECT_EQ(objects(setup.get())[c.path]->property(c.property).toDouble(), c.expected.toDouble())
            << c.key << " " << c.stored.toString().toStdString();
    }
}

TEST_F(SettingsTest, RefuseWhatIsNoNumber)
{
    EXPECT_FALSE(setup->bpm()->set_manualBpm(NAN));
    EXPECT_FALSE(setup->set_zoomValue(101));
    setup->projection()->setX(NAN);
    EXPECT_EQ(setup->projection()->get_x(), 0);
    EXPECT_FALSE(settings().contains("setup/zoom"));
}
