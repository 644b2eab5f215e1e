#pragma once

#include "zqSurfRevData.h"
#include "zqVisAbstractModel.h"

/// The parameters of the Surface.
class zqSurfRevModel : public zqVisAbstractModel
{
    Q_OBJECT
public:
    explicit zqSurfRevModel(QObject* parent = nullptr);

    zqSurfRevData getData() const;

private:
    void updateTexts();

    zqVisAbstractObject* m_screw;
    zqVisAbstractObject* m_form;
    zqVisAbstractObject* m_rotateY;
    zqVisAbstractObject* m_rotateZ;
};
