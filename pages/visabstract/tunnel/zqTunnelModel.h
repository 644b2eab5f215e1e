#pragma once

#include "zqTunnelData.h"
#include "zqVisAbstractModel.h"

/// The parameters of the Tunnel.
class zqTunnelModel : public zqVisAbstractModel
{
    Q_OBJECT
public:
    explicit zqTunnelModel(QObject* parent = nullptr);

    zqTunnelData getData() const;
    void randomize() override;

private:
    void updateTexts();
    QString geometryText() const;

    zqVisAbstractObject* m_speed;
    zqVisAbstractObject* m_geometry;
    zqVisAbstractObject* m_scale;
    std::array<zqVisAbstractObject*, 3> m_rotate;
    zqVisAbstractObject* m_frequencyLink;
};
