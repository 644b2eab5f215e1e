#include "zqOscillatorModel.h"

zqOscillatorModel::zqOscillatorModel(QObject* parent)
    : zqVisAbstractModel(parent)
    , m_oscillators{addOscillator("X", 60, 6), addOscillator("Y", 30, 5), addOscillator("Z", 30, 4)}
{
    m_audioLink->setValueList(
        {"None", "Osc. X Freq amplitude", "Osc. Y Freq amplitude", "Osc. Z Freq amplitude", "Osc. XYZ Freq amplitude"},
        1);
    m_bpmLink->setValueList({"None", "Osc. X Phase", "Osc. Y Phase", "Osc. Z Phase", "Osc. XYZ Phase",
        "Osc. X Rotation", "Osc. Y Rotation", "Osc. Z Rotation", "Osc. XYZ Rotation", "Osc. XYZ Phase and Rotation"});
    m_colorLink->setValueList({"No link with color", "Audio Signal", "Same as BPM link"});
    m_hueBand->setRandomRange({0, 30});

    connect(this, &zqOscillatorModel::changed, this, &zqOscillatorModel::updateTexts);
    updateTexts();
}

/// The last two limit what chance may give.
zqOscillatorModel::Oscillator zqOscillatorModel::addOscillator(const QString& axis, int minAmplitude, int maxFrequency)
{
    const Oscillator oscillator{
        addParameter(tr("Amplitude"), "dialAmplitude" + axis, {0, 100}, {minAmplitude, 100}),
        addParameter(tr("Frequency"), "dialFrequency" + axis, {0, 8}, {1, maxFrequency}),
        addParameter(tr("Phase"), "dialPhase" + axis, {-100, 100}, {-40, 40}),
        addParameter(tr("Rotate"), "dialRotate" + axis, {-100, 100}, {-30, 30}),
    };
    addElement("oscillator_" + axis.toLower(), tr("Oscillator %1").arg(axis), axis,
        {oscillator.amplitude, oscillator.frequency, oscillator.phase, oscillator.rotate});
    return oscillator;
}

zqOscillatorElementData zqOscillatorModel::Oscillator::data() const
{
    return {amplitude->get_value(), frequency->get_value(), phase->get_value(), rotate->get_value()};
}

zqOscillatorData zqOscillatorModel::getData() const
{
    return {baseData(), m_oscillators[0].data(), m_oscillators[1].data(), m_oscillators[2].data()};
}

void zqOscillatorModel::updateTexts()
{
    const zqOscillatorData data = getData();
    for (int axis = 0; axis < int(m_oscillators.size()); ++axis) {
        const Oscillator& oscillator = m_oscillators[axis];
        oscillator.amplitude->update_text(QString::number(oscillator.amplitude->get_value()) + "%");
        oscillator.frequency->update_text(QString::number(oscillator.frequency->get_value()) + "Hz");
        oscillator.phase->update_text(data.phaseSpeed(axis).text());
        oscillator.rotate->update_text(data.rotateSpeed(axis).text());
    }
}
