namespace Tivane.Studio.Listening;

/// <summary>Finds clicks in a sound: places where the waveform bends far more sharply than just before and after.</summary>
public static class Clicks
{
    /// <summary>
    /// Length in samples of the windows whose sharpest bends are compared. A click has to be <see cref="Sharper"/> times as sharp as all bends in the
    /// <see cref="Neighbours"/> windows before and after it.
    /// </summary>
    private const int Window = 240;
    private const int Neighbours = 4;
    private const double Sharper = 14;
    private const double Audible = 0.0015;

    /// <summary>Returns the times of all clicks in seconds.</summary>
    public static List<double> In(Wave wave)
    {
        var bends = new double[wave.Length / Window];
        for (var window = 0; window < bends.Length; window++)
            for (var i = Math.Max(1, window * Window); i < Math.Min((window + 1) * Window, wave.Length - 1); i++)
                bends[window] = Math.Max(bends[window], Math.Abs(wave.Left[i + 1] - 2 * wave.Left[i] + wave.Left[i - 1]));
        var clicks = new List<double>();
        for (var window = Neighbours; window < bends.Length - Neighbours; window++)
        {
            var before = bends[(window - Neighbours)..window].Max();
            var after = bends[(window + 1)..(window + 1 + Neighbours)].Max();
            if (bends[window] > Audible && bends[window] > Sharper * Math.Max(before, after)) clicks.Add((double)window * Window / Wave.Rate);
        }
        return clicks;
    }
}
