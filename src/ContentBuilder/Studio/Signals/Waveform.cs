namespace Tivane.Studio.Signals;

/// <summary>
/// One period of a waveform, stored in a table for each half octave. The tables for high notes contain fewer overtones: those above half the sampling
/// rate would be heard as wrong tones.
/// </summary>
public sealed class Waveform
{
    private const int Size = 4096;
    private const int TableCount = 19;
    private const double LowestPitch = 27.5;
    private const double HighestOvertone = 20000;

    public static readonly Waveform Sine = new(k => k == 1 ? 1 : 0);
    public static readonly Waveform Saw = new(k => 0.6 / k);
    public static readonly Waveform Square = new(k => k % 2 == 1 ? 0.9 / k : 0);
    public static readonly Waveform Triangle = new(k => k % 2 == 1 ? (k % 4 == 1 ? 0.8 : -0.8) / (k * k) : 0);
    public static readonly Waveform Organ = new(k => k switch { 1 => 0.6, 2 => 0.35, 3 => 0.22, 4 => 0.16, 6 => 0.1, 8 => 0.08, _ => 0 });

    /// <summary>The sound of the vocal cords: all overtones, with the high ones weaker than in a sawtooth wave.</summary>
    public static readonly Waveform Throat = new(k => 0.7 / Math.Pow(k, 1.06));

    private readonly float[][] tables = new float[TableCount][];

    public Waveform(Func<int, double> overtone)
    {
        var sine = Enumerable.Range(0, Size).Select(i => Math.Sin(2 * Math.PI * i / Size)).ToArray();
        var sum = new double[Size];
        var added = 0;
        for (var table = TableCount - 1; table >= 0; table--)
        {
            var count = Math.Max(1, (int)(HighestOvertone / (LowestPitch * Math.Pow(2, (table + 1) / 2.0))));
            for (; added < count; added++)
            {
                var k = added + 1;
                var strength = overtone(k);
                if (strength == 0) continue;
                for (var i = 0; i < Size; i++) sum[i] += strength * sine[k * i % Size];
            }
            tables[table] = [.. sum.Select(value => (float)value), (float)sum[0]];
        }
    }

    internal float[] TableFor(double frequency) =>
        tables[Math.Clamp((int)(2 * Math.Log2(Math.Max(frequency, 1) / LowestPitch)), 0, TableCount - 1)];

    internal static float Read(float[] table, double phase)
    {
        var position = phase * Size;
        var index = (int)position;
        var fraction = (float)(position - index);
        return table[index] + (table[index + 1] - table[index]) * fraction;
    }
}
