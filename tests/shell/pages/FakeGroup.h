#pragma once

#include "zqVisGroup.h"
#include "zqVisualizer.h"

/// A group whose entries are named by single letters and draw nothing.
class FakeGroup : public zqVisGroup
{
public:
    explicit FakeGroup(const QString& id, const QString& letters = {}, bool isAutoEnabled = true)
        : zqVisGroup(id, nullptr, isAutoEnabled)
    {
        for (const QChar letter : letters)
            addVisualizer({letter, letter, std::make_shared<zqVisualizer>()});
    }
};
