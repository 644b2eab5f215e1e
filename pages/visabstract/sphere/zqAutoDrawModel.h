#pragma once

#include "zqAutoDrawData.h"
#include "zqVisAbstractModel.h"

/// The parameters of the Sphere: three pens, A, B and C.
class zqAutoDrawModel : public zqVisAbstractModel
{
    Q_OBJECT
public:
    explicit zqAutoDrawModel(QObject* parent = nullptr);

    zqAutoDrawComData getData() const;

private:
    struct Drawer
    {
        zqVisAbstractObject* rayVariation;
        std::array<zqVisAbstractObject*, 2> draw;
        std::array<zqVisAbstractObject*, 3> rotate;
    };
    Drawer addDrawer(const QString& letter, const QString& id, int maxVariation);
    void updateTexts();

    std::array<Drawer, zqAutoDrawComData::DrawerCount> m_drawers;
    zqVisAbstractObject* m_rayTiming;
    zqVisAbstractObject* m_signDrawChange;
};
