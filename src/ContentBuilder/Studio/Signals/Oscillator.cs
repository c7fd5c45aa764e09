/*
 * Reads one cycle of a waveform from a table, moving on by a fixed share of the cycle per sample.
 * The position is part of the struct, so a copy runs on independently.
 */
namespace Tivane.Studio.Signals;

/// <summary>Generates a waveform, at a frequency that can be changed while it sounds.</summary>
public struct Oscillator
{
    private readonly Waveform waveform;
    private float[] table;
    private double phase;
    private double step;

    public Oscillator(Waveform waveform, double frequency, double phase = 0)
    {
        this.waveform = waveform;
        this.phase = phase;
        table = [];
        Tune(frequency);
    }

    public void Tune(double frequency)
    {
        // A hundredth of Wave.Rate gives 0.01, a cycle of 100 samples. The phase stays untouched,
        // so the wave continues from where it was.
        step = frequency / Wave.Rate;
        table = waveform.TableFor(frequency);
    }

    public float Next()
    {
        var value = Waveform.Read(table, phase);
        phase += step;
        if (phase >= 1) phase -= 1;
        return value;
    }
}
