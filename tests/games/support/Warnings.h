#pragma once

#include <QStringList>

#include <utility>

/// Collects the warnings of the program while it lives.
class Warnings
{
public:
    Warnings() { qInstallMessageHandler(collect); }
    ~Warnings() { qInstallMessageHandler(nullptr); }

    /// Those since the last call.
    static QStringList take() { return std::exchange(s_texts, {}); }

private:
    static void collect(QtMsgType type, const QMessageLogContext&, const QString& text)
    {
        if (type == QtWarningMsg)
            s_texts << text;
    }

    static inline QStringList s_texts;
};
