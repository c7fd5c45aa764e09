using Tivane.Studio.Scores;
using Tivane.Studio.Signals;

namespace Tivane.Studio.Instruments;

/// <summary>
/// A synthesiser: oscillators, and a filter that opens at the beginning of each note. Pads, strings, brass, leads and basses differ only in these
/// settings.
/// </summary>
public sealed record Synth(Waveform Waveform, Envelope Envelope) : Keyed
{
    /// <summary>Number of samples after which the filter and the pitch are adjusted again.</summary>
    private const int Step = 32;

    /// <summary>
    /// Number of oscillators per note. Their pitches differ from the note by up to <see cref="Detune"/> cents; <see cref="Width"/> is their width in
    /// the stereo field, from 0 to 1.
    /// </summary>
    public int Voices { get; init; } = 1;
    public double Detune { get; init; }
    public double Width { get; init; }

    /// <summary>Cutoff frequency of the filter, as a multiple of the note's frequency. So low and high notes are equally bright.</summary>
    public double Brightness { get; init; } = 8;

    /// <summary>
    /// Octaves by which the filter opens further at the beginning of a note. It closes again within <see cref="BiteTime"/> seconds.
    /// </summary>
    public double Bite { get; init; }
    public double BiteTime { get; init; } = 0.15;
    public double Resonance { get; init; } = 0.8;

    /// <summary>An additional sine tone: its distance from the note in semitones (-12 is an octave below), and its strength.</summary>
    public (double Semitones, double Strength) Under { get; init; }

    /// <summary>The vibrato: its depth in semitones, and the seconds after which it begins.</summary>
    public (double Depth, double Delay) Vibrato { get; init; }

    /// <summary>Strength of the distortion; 0 means none.</summary>
    public double Drive { get; init; }

    protected override double Tail(Note note) => Envelope.Tail;

    protected override void Strike(Note note, Span<float> left, Span<float> right, Random chance)
    {
        var pitch = Pitch.Frequency(note.Pitch);
        var voices = Enumerable.Range(0, Voices).Select(i => Voices == 1 ? 0 : 2.0 * i / (Voices - 1) - 1).ToArray();
        var oscillators = voices.Select(_ => new Oscillator(Waveform, pitch, chance.NextDouble())).ToArray();
        var under = new Oscillator(Waveform.Sine, pitch);
        Filter filterLeft = Filter.LowPass(1000), filterRight = Filter.LowPass(1000);
        var envelope = Envelope.Start();
        var held = Wave.Samples(note.Length);
        var gain = (float)(0.35 * note.Force / Math.Sqrt(Voices));
        var wobble = chance.NextDouble();

        for (var at = 0; at < left.Length; at += Step)
        {
            var time = (double)at / Wave.Rate;
            var sway = Vibrato.Depth * Math.Clamp((time - Vibrato.Delay) * 4, 0, 1) * Math.Sin(2 * Math.PI * (5.6 * time + wobble));
            var now = pitch * Math.Pow(2, sway / 12);
            for (var i = 0; i < oscillators.Length; i++) oscillators[i].Tune(now * Math.Pow(2, voices[i] * Detune / 1200));
            under.Tune(now * Math.Pow(2, Under.Semitones / 12));
            var opening = Brightness * pitch * Math.Pow(2, Bite * note.Force * Math.Exp(-time / BiteTime)) * (0.5 + 0.6 * note.Force);
            filterLeft.Tune(Math.Min(opening, 18000), Resonance);
            if (Width > 0) filterRight.Tune(Math.Min(opening, 18000), Resonance);

            for (var i = at; i < Math.Min(at + Step, left.Length); i++)
            {
                float l = 0, r = 0;
                for (var v = 0; v < oscillators.Length; v++)
                {
                    var value = oscillators[v].Next();
                    var side = (float)(voices[v] * Width) * 0.5f;
                    l += value * (0.5f - side);
                    r += value * (0.5f + side);
                }
                var level = envelope.Next(i < held) * gain;
                var low = (float)Under.Strength * under.Next() * level;
                l = Shape(filterLeft.Next(l * 2)) * level + low;
                r = Width > 0 ? Shape(filterRight.Next(r * 2)) * level + low : l;
                left[i] += l;
                right[i] += r;
            }
        }
    }

    private float Shape(float value) => Drive == 0 ? value : MathF.Tanh(value * (float)(1 + Drive)) / (float)Math.Sqrt(1 + Drive);
}
