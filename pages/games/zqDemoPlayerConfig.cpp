#include "zqDemoPlayerConfig.h"

#include <QDebug>
#include <QFile>
#include <QHash>
#include <QJsonArray>
#include <QJsonObject>

#include <algorithm>

static bool contains(const QJsonObject& object, std::initializer_list<const char*> keys)
{
    return std::all_of(keys.begin(), keys.end(), [&](const char* key) { return object.contains(QLatin1String(key)); });
}

int zqDemoPlayerConfig::keyStringToCode(const QString& name)
{
    static const QHash<QString, int> Keys{{"Left", Qt::Key_Left}, {"Right", Qt::Key_Right}, {"Up", Qt::Key_Up},
        {"Down", Qt::Key_Down}, {"Space", Qt::Key_Space}, {"Enter", Qt::Key_Enter}, {"Return", Qt::Key_Return},
        {"A", Qt::Key_A}, {"B", Qt::Key_B}, {"D", Qt::Key_D}, {"R", Qt::Key_R}, {"S", Qt::Key_S}, {"W", Qt::Key_W},
        {"Z", Qt::Key_Z}, {"F1", Qt::Key_F1}, {"F2", Qt::Key_F2}};
    return Keys.value(name);
}

bool zqDemoPlayerConfig::loadConfiguration(const QString& path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) {
        qWarning() << "Failed to open demo configuration file" << path;
        return false;
    }
    return parseConfig(QJsonDocument::fromJson(file.readAll()));
}

static zqDemoEntry parseEntry(const QJsonObject& object)
{
    zqDemoEntry entry;
    entry.title = object["title"].toString();
    for (const QJsonValue& value : object["controls"].toArray()) {
        const QJsonObject control = value.toObject();
        if (contains(control, {"key", "prob", "dur", "dur_var"}))
            entry.controls.push_back(
                {zqDemoPlayerConfig::keyStringToCode(control["key"].toString()), float(control["prob"].toDouble()),
                    float(control["dur"].toDouble()), float(control["dur_var"].toDouble())});
    }
    for (const QJsonValue& value : object["start_seq"].toArray())
        if (const int key = zqDemoPlayerConfig::keyStringToCode(value.toString()))
            entry.startSequence.push_back(key);
    return entry;
}

bool zqDemoPlayerConfig::parseConfig(const QJsonDocument& document)
{
    if (!document.isArray()) {
        qDebug() << "Invalid";
        return false;
    }
    for (const QJsonValue& value : document.array()) {
        const QJsonObject object = value.toObject();
        if (contains(object, {"title", "controls"})) {
            const zqDemoEntry entry = parseEntry(object);
            m_entries[entry.title] = entry;
        }
    }
    return true;
}
