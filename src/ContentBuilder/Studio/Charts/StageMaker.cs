using System.Globalization;
using System.Text;
using Tivane.Studio.Scores;

namespace Tivane.Studio.Charts;

/// <summary>
/// Generates everything that happens on stage during a song: a new dance motion every two bars, and lights, monitor films and glow sticks for each
/// section.
/// </summary>
public static class StageMaker
{
    private const int Dancers = 6;
    private const int BarsPerMotion = 2;

    /// <summary>Codes in the effect timeline that say what a row controls. The client's <c>LiveEffectRecorder.DataFlag</c> defines them.</summary>
    private const int Monitor = 0x1, GlowSticks = 0x2, On = 0x100000;

    /// <summary>Codes of the left, middle and right monitor.</summary>
    private static readonly int[] Sides = [0x0000, 0x1000, 0x2000];

    public static string Dance(Arrangement music)
    {
        var rows = new List<(double Time, string Motion, int Dancer, int Turns)>();
        foreach (var place in music.Sections)
        {
            var motions = Motions(place.Section.Stage);
            for (var bar = 0; bar < place.Section.Chords.Count; bar += BarsPerMotion)
            {
                var time = place.Start + bar * music.BarLength;
                var turns = Math.Min(BarsPerMotion, place.Section.Chords.Count - bar);
                string Motion(int number) => motions[(bar / BarsPerMotion + number) % motions.Length];
                // In the middle of a chorus, every second dancer does another motion.
                if (place.Section.Stage == Stage.Chorus && bar % 8 == 4)
                    rows.AddRange(Enumerable.Range(1, Dancers).Select(dancer => (time, Motion(dancer % 2), dancer, turns)));
                else rows.Add((time, Motion(0), 0, turns));
            }
        }
        return string.Concat(rows.OrderBy(row => row.Time).Select(row => $"{Milliseconds(row.Time)},{row.Motion},{row.Dancer},{row.Turns - 1},0.15,\n"));
    }

    public static string Effects(Arrangement music)
    {
        var text = new StringBuilder();
        foreach (var place in music.Sections)
        {
            var stage = place.Section.Stage;
            var lively = stage == Stage.Chorus ? 1 : 0.5;
            Row(place.Start, stage.ToString(), "StageLight", 0.5, 0);
            foreach (var side in Sides) Row(place.Start, "", "", 0, Monitor + (int)stage + side + On);
            Row(place.Start, "", "", 0, GlowSticks, music.Score.Tempo / 60 * lively, 0.2 + 0.3 * lively, 0.4 * lively);
            if (stage != Stage.Chorus) continue;
            for (var bar = 0; bar < place.Section.Chords.Count; bar++)
                Row(place.Start + bar * music.BarLength, bar % 2 == 0 ? "BeamLeft" : "BeamRight", "StageBeams", 0.1, 0);
        }
        return text.ToString();

        void Row(double time, string state, string target, double fade, int flag, double speed = 0, double wind = 0, double sway = 0)
        {
            // The stage plays the rows after 0 ms, not one at 0 ms itself.
            var at = Math.Max(1, Milliseconds(time));
            text.Append(CultureInfo.InvariantCulture, $"{at},{state},{target},{fade},{flag:X},{speed:0.##},{wind:0.##},{sway:0.##},0,\n");
        }
    }

    private static string[] Motions(Stage stage) => stage switch
    {
        Stage.Chorus => ["222010301", "222010302", "222010303", "222010304"],
        Stage.Rise => ["222010211", "222010212"],
        _ => ["222010201", "222010202"],
    };

    private static long Milliseconds(double seconds) => (long)Math.Round(seconds * 1000);
}
