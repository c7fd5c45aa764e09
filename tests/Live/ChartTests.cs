using Tivane.Studio.Charts;
using Tivane.Studio.Scores;

namespace Tivane.Tests.Live;

/// <summary>The notes of all songs, as two thumbs find them.</summary>
public sealed class ChartTests
{
    public static TheoryData<string> Songs =>
        [.. Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "../../../../content/Songs"), "*.song").Where(file => !ScoreReader.Read(file).Loops)
            .Select(file => Path.GetFileName(file)).Order()];

    [Theory]
    [MemberData(nameof(Songs))]
    public void Two_thumbs_can_play_every_chart_and_harder_ones_have_more(string song)
    {
        var music = new Arrangement(ScoreReader.Read(Path.Combine(AppContext.BaseDirectory, "../../../../content/Songs", song)));
        var charts = Difficulty.All.Select(difficulty => ChartMaker.Make(music, difficulty)).ToList();
        Assert.All(charts, chart => Assert.Empty(ChartCheck.Faults(chart, music.End * 1000)));
        Assert.All(charts.Zip(charts.Skip(1)), pair => Assert.InRange(pair.Second.Count, pair.First.Count * 1.3, double.MaxValue));
        // A child strikes one note at a time, and has time to look for the next.
        Assert.All(charts[0].Zip(charts[0].Skip(1)), pair => Assert.InRange(pair.Second.Time - pair.First.End, 400, 4000));
    }

    [Theory]
    [InlineData("500 fingers", "0 0 900", "100 2 900", "500 3 0")]
    [InlineData("one hand strikes twice", "500 0 0", "600 1 0")]
    [InlineData("a hand that holds strikes", "500 0 900", "900 1 0")]
    [InlineData("leaves no silence", "9900 0 0")]
    [InlineData("after the beginning", "0 0 0")]
    public void What_nobody_can_play_is_told(string fault, params string[] notes)
    {
        var chart = notes.Select(note => note.Split(' '))
            .Select(note => new ChartNote(long.Parse(note[0]), int.Parse(note[1]), int.Parse(note[2]), NoteKind.Normal)).ToList();
        Assert.Contains(ChartCheck.Faults(chart, 10_000), found => found.Contains(fault.Replace("500 ", "")));
    }
}
