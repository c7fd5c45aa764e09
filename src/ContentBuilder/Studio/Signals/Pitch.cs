namespace Tivane.Studio.Signals;

public static class Pitch
{
    /// <summary>Returns the frequency of a MIDI note number in hertz. 69 is the A at 440 Hz; each semitone is 1.</summary>
    public static double Frequency(double note) => 440 * Math.Pow(2, (note - 69) / 12);

    public static double Note(double frequency) => 69 + 12 * Math.Log2(frequency / 440);
}
