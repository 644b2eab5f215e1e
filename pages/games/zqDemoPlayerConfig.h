#pragma once

#include <QJsonDocument>
#include <QMap>
#include <QString>

#include <vector>

/// How a game plays itself: which of its keys are pressed, how often and for how long.
struct zqDemoEntry
{
    struct Control
    {
        int key; ///< `Qt::Key`, 0 for an unknown name
        float probability; ///< of a press in each 30th of a second in which the key is free
        float duration; ///< mean seconds that it is held, 0 for a tap
        float deviation; ///< seconds
    };

    QString title; ///< of the game; empty for no entry
    std::vector<Control> controls;
    std::vector<int> startSequence; ///< keys
};

/// The games that play themselves, read from a JSON file. What is malformed is left out.
class zqDemoPlayerConfig
{
public:
    zqDemoPlayerConfig() = default;
    explicit zqDemoPlayerConfig(const QString& path) { loadConfiguration(path); }

    /// Both are false unless the document is a list.
    bool loadConfiguration(const QString& path);
    bool parseConfig(const QJsonDocument& document);

    /// An empty entry when no game has that title.
    zqDemoEntry getDemoConfig(const QString& title) const { return m_entries.value(title); }

    /// 0 for a name that the file may not use.
    static int keyStringToCode(const QString& name);

private:
    QMap<QString, zqDemoEntry> m_entries; ///< by title
};
