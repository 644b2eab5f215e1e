#include "TempoDetector.h"

#include <aubio/aubio.h>

namespace {
class AubioTempo : public TempoDetector
{
public:
    AubioTempo(int window, int hop, int sampleRate)
        : m_hop(hop)
        , m_tempo(new_aubio_tempo("default", window, hop, sampleRate))
    {
    }
    bool isUsable() const { return bool(m_tempo); }

    bool process(float* samples) override
    {
        const fvec_t input{uint_t(m_hop), samples};
        float beats[2] = {};
        fvec_t output{2, beats};
        aubio_tempo_do(m_tempo.get(), &input, &output);
        return beats[0] != 0;
    }
    float bpm() const override { return aubio_tempo_get_bpm(m_tempo.get()); }
    float confidence() const override { return aubio_tempo_get_confidence(m_tempo.get()); }
    float lastBeat() const override { return aubio_tempo_get_last_ms(m_tempo.get()); }

private:
    struct Delete
    {
        void operator()(aubio_tempo_t* tempo) const { del_aubio_tempo(tempo); }
    };

    int m_hop;
    std::unique_ptr<aubio_tempo_t, Delete> m_tempo;
};
} // namespace

extern "C" TempoDetector* createTempoDetector(int window, int hop, int sampleRate)
{
    auto tempo = std::make_unique<AubioTempo>(window, hop, sampleRate);
    return tempo->isUsable() ? tempo.release() : nullptr;
}
