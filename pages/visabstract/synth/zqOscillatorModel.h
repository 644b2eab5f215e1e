#pragma once

#include "zqOscillatorData.h"
#include "zqVisAbstractModel.h"

#include <array>

/// The parameters of the Synth: an oscillator for each axis.
class zqOscillatorModel : public zqVisAbstractModel
{
    Q_OBJECT
public:
    explicit zqOscillatorModel(QObject* parent = nullptr);

    zqOscillatorData getData() const;

private:
    struct Oscillator
    {
        zqVisAbstractObject* amplitude;
        zqVisAbstractObject* frequency;
        zqVisAbstractObject* phase;
        zqVisAbstractObject* rotate;

        zqOscillatorElementData data() const;
    };
    Oscillator addOscillator(const QString& axis, int minAmplitude, int maxFrequency);
    void updateTexts();

    std::array<Oscillator, 3> m_oscillators;
};
