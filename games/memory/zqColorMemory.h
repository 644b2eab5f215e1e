#pragma once

#include "zqAbstractGame.h"
#include "zqColorMemoryVisualizer.h"

/// "Memory": repeat the colours that light up, one more each round.
class zqColorMemory : public zqAbstractGame
{
    Q_OBJECT
public:
    explicit zqColorMemory(QObject* parent);

    zqAbstractGameVisualizer* getGameVisualizer() const override { return m_engine.get(); }

private:
    std::unique_ptr<zqColorMemoryVisualizer> m_engine = std::make_unique<zqColorMemoryVisualizer>();
};
