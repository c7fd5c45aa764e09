using Tivane.Studio.Instruments;
using Tivane.Studio.Scores;

namespace Tivane.Studio.Mixing;

/// <summary>
/// Lets one instrument sound like several, by mixing in a copy whose delay changes slowly. The delay differs between left and right.
/// </summary>
public sealed record Chorus(IInstrument Instrument) : IInstrument
{
    private const double Delay = 0.014;
    private const double Depth = 0.0035;
    private const double Speed = 0.55;

    public void Play(IReadOnlyList<Note> notes, Wave into)
    {
        var dry = new Wave(into.Length);
        Instrument.Play(notes, dry);
        Join(dry.Left, into.Left, 0);
        Join(dry.Right, into.Right, 0.25);
    }

    private static void Join(float[] from, float[] to, double phase)
    {
        var turn = 2 * Math.PI * Speed / Wave.Rate;
        for (var i = 0; i < from.Length; i++)
        {
            var position = i - (Delay + Depth * Math.Sin(i * turn + phase * 2 * Math.PI)) * Wave.Rate;
            var index = (int)position;
            var copy = index < 1 ? 0 : from[index] + (from[index + 1] - from[index]) * (float)(position - index);
            to[i] += 0.75f * from[i] + 0.5f * copy;
        }
    }
}
