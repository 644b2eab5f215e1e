#pragma once

#include "Chance.h"
#include "zqDialogs.h"

/// The guest's answers to the program's questions: another one each time, for some questions come again until the
/// answer fits.
class Answers : public zqDialogs
{
public:
    Answers(Chance& chance, const QStringList& files)
        : m_chance(chance)
        , m_files(files)
        , m_previous(replace(this))
    {
    }
    ~Answers() override { replace(m_previous); }

    bool confirm(const QString&, const QString&) override { return !m_chance.onceIn(4); }
    void inform(const QString&, const QString&) override { }
    void warn(const QString&, const QString&) override { }
    std::optional<QString> askText(const QString&, const QString&, const QString& initial) override
    {
        if (m_chance.onceIn(4))
            return std::nullopt;
        return m_chance.onceIn(4) ? initial : QString("Evening %1").arg(m_chance.any(100));
    }
    QStringList openFiles(const QString&, const QString&) override { return {anyFile(), anyFile()}; }
    QString openFile(const QString&, const QString&) override { return anyFile(); }
    QString openFolder(const QString&) override { return anyFile(); }
    QString saveFile(const QString&, const QString&) override { return anyFile(); }

private:
    QString anyFile() { return m_chance.of(m_files); }

    Chance& m_chance;
    const QStringList m_files; ///< and folders
    zqDialogs* m_previous;
};
