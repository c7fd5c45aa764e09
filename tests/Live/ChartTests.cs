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
        Assert.Empty(ChartCheck.Faults(charts));
    }

    [Fact]
    public void A_harder_chart_that_has_hardly_more_is_told_and_an_easy_one_that_gives_no_time()
    {
        int[] counts = [10, 12, 30, 60];
        Assert.StartsWith("Normal has 12 notes, hardly more than Easy with 10", Assert.Single(Faults(500)));
        Assert.Equal(9, Faults(300).Count(static fault => fault.StartsWith("Easy has 300 ms between two notes")));

        IEnumerable<string> Faults(int pause) => ChartCheck.Faults([.. counts.Select(count =>
            Enumerable.Range(1, count).Select(note => new ChartNote(note * pause, 0, 0, NoteKind.Normal)).ToList())]);
    }

    /// <summary>As the message advises.</summary>
    [Fact]
    public void What_sounds_between_the_beats_brings_harder_charts_more_notes()
    {
        Assert.Contains("between the beats", Faults("X...X...").First());
        Assert.Empty(Faults("XxxxXxxx"));

        static IEnumerable<string> Faults(string hat)
        {
            var music = new Arrangement(ScoreReader.Read("test.song", $"""
                singer Hinori
                cue    LiveMusic/1
                tempo  120
                key    C
                form   Verse Verse Verse
                part   voice  singer
                part   drums  kit
                beat plain
                  hat  {hat}
                section Verse
                  stage   chorus
                  chords  1 | 6m | 4 | 5
                  voice   | 3 - 2 1 | 6, - 1 - | 4 - 3 2 | 2 - - - |
                  words   | so le na | mi ru | ka ri no | ha |
                  drums   plain
                """.Split('\n')));
            return ChartCheck.Faults([.. Difficulty.All.Select(difficulty => ChartMaker.Make(music, difficulty))]);
        }
    }

    [Theory]
    [InlineData("500 fingers", "0 0 900", "100 2 900", "500 3 0")]
    [InlineData("one hand strikes twice", "500 0 0", "600 1 0")]
    [InlineData("a hand that holds strikes", "500 0 900", "900 1 0")]
    [InlineData("ms before the song", "9900 0 0")]
    [InlineData("after the beginning", "0 0 0")]
    public void What_nobody_can_play_is_told(string fault, params string[] notes)
    {
        var chart = notes.Select(note => note.Split(' '))
            .Select(note => new ChartNote(long.Parse(note[0]), int.Parse(note[1]), int.Parse(note[2]), NoteKind.Normal)).ToList();
        Assert.Contains(ChartCheck.Faults(chart, 10_000), found => found.Fault.Contains(fault.Replace("500 ", "")));
    }
}
