#pragma once

#include "zqBuffer.h"

#include <kiss_fftr.h>

#include <memory>

/// Spectrum of a stereo signal's mono mix, without a window. Allocates only when constructed.
class ZQFFT
{
public:
    explicit ZQFFT(unsigned size);

    /// Magnitudes of all bins, unscaled. False, with nothing written, unless every buffer has the transform's size.
    bool GetScalar(const zqAudioBuffer<float>& in, zqBuffer<float>& out);
    bool GetComplex(const zqAudioBuffer<float>& in, zqBuffer<float>& re, zqBuffer<float>& im);

private:
    void transform(const zqAudioBuffer<float>& in);

    unsigned m_size;
    std::unique_ptr<kiss_fft_state, void (*)(void*)> m_config;
    zqBuffer<kiss_fft_cpx> m_in;
    zqBuffer<kiss_fft_cpx> m_out;
};

/// The same for the lower half of the spectrum, bins 0 to size / 2, each divided by their number.
class ZQFFTr
{
public:
    explicit ZQFFTr(unsigned size);

    /// False, with nothing written, unless the input holds `size` frames and the output has room for the bins.
    bool GetScalar(const zqAudioBuffer<float>& in, zqBuffer<float>& out);
    bool GetComplex(const zqAudioBuffer<float>& in, zqBuffer<float>& re, zqBuffer<float>& im);

private:
    void transform(const zqAudioBuffer<float>& in);

    unsigned m_size;
    std::unique_ptr<kiss_fftr_state, void (*)(void*)> m_config;
    zqBuffer<float> m_in;
    zqBuffer<kiss_fft_cpx> m_out;
};
