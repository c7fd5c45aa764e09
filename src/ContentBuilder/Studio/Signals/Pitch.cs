namespace Tivane.Studio.Signals;

public static class Pitch
{
    /// <summary>Frequency of a note number; 69 is the A of 440 Hz, 1 is a semitone.</summary>
    public static double Frequency(double note) => 440 * Math.Pow(2, (note - 69) / 12);

    public static double Note(double frequency) => 69 + 12 * Math.Log2(frequency / 440);
}
