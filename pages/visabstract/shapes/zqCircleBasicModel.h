#pragma once

#include "zqCircleBasicData.h"
#include "zqVisAbstractModel.h"

/// The parameters of the Shapes: three rosettes, A, B and C.
class zqCircleBasicModel : public zqVisAbstractModel
{
    Q_OBJECT
public:
    explicit zqCircleBasicModel(QObject* parent = nullptr);

    zqCircleBasicData getData() const;

private:
    struct Element
    {
        zqVisAbstractObject* geometry;
        zqVisAbstractObject* rotateX;
        zqVisAbstractObject* rotateY;
    };
    Element addRosette(const QString& letter);
    void updateTexts();

    std::array<Element, 3> m_elements;
};
