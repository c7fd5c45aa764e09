using Tivane.Studio.Scores;
using Tivane.Studio.Signals;

namespace Tivane.Studio.Instruments;

/// <summary>A guitar amplifier with its loudspeaker. All strings are distorted together, which lets power chords growl.</summary>
public sealed record Amplifier(IInstrument Guitar, double Drive) : IInstrument
{
    public void Play(IReadOnlyList<Note> notes, Wave into)
    {
        if (notes.Count == 0) return;
        var strings = new Wave(into.Length);
        Guitar.Play(notes, strings);
        // The sound of the right channel is delayed and has another tone, so that one guitar sounds like two.
        Amplify(strings.Left, into.Left, 0, 4600);
        Amplify(strings.Right, into.Right, Wave.Samples(0.013), 4100);
    }

    private void Amplify(float[] from, float[] to, int delay, double speaker)
    {
        var tight = Filter.HighPass(120);
        var warmth = Filter.Bell(700, 4, 0.8);
        var clean = Filter.HighPass(70);
        var cone = Filter.LowPass(speaker, 0.9);
        var edge = Filter.LowPass(speaker * 1.3, 0.6);
        var gain = (float)Drive;
        for (var i = delay; i < from.Length; i++)
        {
            var driven = warmth.Next(tight.Next(from[i - delay])) * gain;
            to[i] += edge.Next(cone.Next(clean.Next(MathF.Tanh(driven + 0.15f) * 0.3f)));
        }
    }
}
