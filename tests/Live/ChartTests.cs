/*
 * Makes charts from the song files of the content folder and lets ChartCheck look for faults in
 * them, first in each chart alone and then across the difficulties of a song. The other tests turn
 * this around: they give the check small charts, written by hand or made from a short score, and
 * expect a certain fault or none. They guard against a check that stays silent about bad charts.
 * The tests share no state.
 */
using Tivane.Studio.Charts;
using Tivane.Studio.Scores;

namespace Tivane.Tests.Live;

/// <summary>Tests that players can hit the notes of every song with two thumbs.</summary>
public sealed class ChartTests
{
    /// <summary>
    /// Each score is read here just to leave out songs that loop. The theory gets bare file names,
    /// so the test has to join them with the same folder again.
    /// </summary>
    public static TheoryData<string> Songs =>
        [.. Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "../../../../content/Songs"), "*.song").Where(file => !ScoreReader.Read(file).Loops)
            .Select(file => Path.GetFileName(file)).Order()];

    [Theory]
    [MemberData(nameof(Songs))]
    public void Two_thumbs_can_play_every_chart_and_harder_charts_have_more_notes(string song)
    {
        var music = new Arrangement(ScoreReader.Read(Path.Combine(AppContext.BaseDirectory, "../../../../content/Songs", song)));
        var charts = Difficulty.All.Select(difficulty => ChartMaker.Make(music, difficulty)).ToList();
        // The times of notes are in milliseconds, hence the factor of 1000 for the end of the
        // song.
        Assert.All(charts, chart => Assert.Empty(ChartCheck.Faults(chart, music.End * 1000)));
        Assert.Empty(ChartCheck.Faults(charts));
    }

    [Fact]
    public void The_chart_check_reports_too_few_additional_notes_and_too_short_pauses_for_beginners()
    {
        // Numbers of notes from Easy upwards. Only the step from 10 to 12 is reported, because 12
        // to 30 and 30 to 60 are large enough, and pauses of 500 ms cause no fault.
        int[] counts = [10, 12, 30, 60];
        Assert.StartsWith("Normal has 12 notes, hardly more than Easy with 10", Assert.Single(Faults(500)));
        // Ten notes have nine pauses between them, and each is reported.
        Assert.Equal(9, Faults(300).Count(static fault => fault.StartsWith("Easy has 300 ms between two notes")));

        IEnumerable<string> Faults(int pause) => ChartCheck.Faults([.. counts.Select(count =>
            Enumerable.Range(1, count).Select(note => new ChartNote(note * pause, 0, 0, NoteKind.Normal)).ToList())]);
    }

    /// <summary>
    /// If a harder chart has too few notes, the chart check advises the composer to let instruments play between the beats. This test follows the
    /// advice.
    /// </summary>
    [Fact]
    public void Instruments_that_play_between_the_beats_give_harder_charts_more_notes()
    {
        // The first pattern leaves three empty steps after each hit, and the second one fills
        // them.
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

    /// <summary>
    /// A note is written as its time, lane and length. In the first case, lanes 0 and 2 are held
    /// until 900 and 1000 ms while lane 3 is struck at 500 ms, which takes a third finger.
    /// </summary>
    [Theory]
    [InlineData("500 fingers", "0 0 900", "100 2 900", "500 3 0")]
    [InlineData("one hand strikes twice", "500 0 0", "600 1 0")]
    [InlineData("a hand that holds strikes", "500 0 900", "900 1 0")]
    [InlineData("ms before the song", "9900 0 0")]
    [InlineData("after the beginning", "0 0 0")]
    public void The_chart_check_reports_notes_that_two_thumbs_cannot_play(string fault, params string[] notes)
    {
        var chart = notes.Select(note => note.Split(' '))
            .Select(note => new ChartNote(long.Parse(note[0]), int.Parse(note[1]), int.Parse(note[2]), NoteKind.Normal)).ToList();
        // Other faults may be found too. With a song of 10,000 ms, the note at 9900 ms is only 100
        // ms before the end.
        Assert.Contains(ChartCheck.Faults(chart, 10_000), found => found.Fault.Contains(fault.Replace("500 ", "")));
    }
}
