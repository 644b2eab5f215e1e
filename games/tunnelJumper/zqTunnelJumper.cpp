#include "zqTunnelJumper.h"

#include "zqTunnelJumperVisualizer.h"

zqTunnelJumper::zqTunnelJumper(QObject* parent)
    : zqAbstractGame("tunnelJumper", tr("Tunnel Jumper"), std::make_unique<zqTunnelJumperVisualizer>(),
        {{Qt::Key_Left, zqGamepad::Left, "Left", "Run Left"}, {Qt::Key_Right, zqGamepad::Right, "Right", "Run Right"},
            {Qt::Key_Space, zqGamepad::B, "Space", "Jump"}},
        parent)
{
}
