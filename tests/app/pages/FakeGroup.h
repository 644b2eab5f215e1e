#pragma once

#include "zqVisGroup.h"

/// A group whose entries are named by single letters.
class FakeGroup : public zqVisGroup
{
public:
    explicit FakeGroup(const QString& id, const QString& letters = {}, bool isAutoEnabled = true)
        : letters(letters)
    {
        m_groupId = id;
        m_contentTitle = id + "'s content";
        m_isAutoEnabled = isAutoEnabled;
    }
    void init() override { ++inits; }
    bool isInited() const override { return inits > 0; }
    QMap<QString, zqVisualizeItem> visualizers() const override { return {}; }
    bool setCurrentVisualizer(const QString& id) override
    {
        if (!letters.contains(id))
            return false;
        current = id;
        return true;
    }
    void toggleSelected() override { isSelected = !isSelected; }
    void resetSettings() override { }

    QString letters;
    QString current;
    int inits = 0;
    bool isSelected = false;
};
