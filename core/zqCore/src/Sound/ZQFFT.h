#pragma once

#include "zqBuffer.h"

#include <kiss_fft.h>

#include <memory>

/// Spectrum of a stereo signal's mono mix, without a window. Allocates only when constructed.
class ZQFFT
{
public:
    explicit ZQFFT(unsigned size);

    /// Magnitudes of all bins, unscaled. False, with nothing written, unless every buffer has the transform's size.
    bool GetScalar(const zqAudioBuffer<float>& in, zqBuffer<float>& out);

private:
    unsigned m_size;
    std::unique_ptr<kiss_fft_state, void (*)(void*)> m_config;
    zqBuffer<kiss_fft_cpx> m_in;
    zqBuffer<kiss_fft_cpx> m_out;
};
