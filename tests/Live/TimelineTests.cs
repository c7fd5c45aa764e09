/*
 * Gives short texts to the recorders of notes, dances and effects and compares the rows they
 * return. Chart builds a chart from bare times and Due asks it for the notes of a time span, so
 * the tests on timing need only numbers. A chart remembers which notes it has passed, so the order
 * of the calls to Due matters until ResetAtomIndex goes back.
 */
using System.Text;

namespace Tivane.Tests.Live;

/// <summary>Tests how the timelines of a song (notes, dance and effects) are read from their files.</summary>
public sealed class TimelineTests : GameTest
{
    [Fact]
    public void Invalid_rows_of_a_chart_are_logged_and_all_others_are_read()
    {
        var chart = new NotesRecorder();
        // The first row follows a UTF-8 byte order mark and must still be read. The heading, the
        // blank line and the row with lane -1 are refused.
        chart.StartPlayNotes([0xEF, 0xBB, 0xBF, .. "1000,2,0\n1500,1,500,1,\ntime,lane\n\n2000,-1,0,\n2500,3,0,3,\n"u8]);
        var rows = Enumerable.Range(0, chart.GetNotesNum()).Select(i => chart.GetNotesArom(i, out var row) ? row.GetCvsString() : "");
        Assert.Equal(["1000,2,0,0,", "1500,1,500,1,", "2500,3,0,3,"], rows);
        // Each entry ends with the first field of its row, so the blank line gives just "Notes".
        Assert.Equal(["Notestime", "Notes", "Notes2000"], Entries.Select(entry => entry.Text));
    }

    [Fact]
    public void A_note_is_due_in_exactly_one_of_several_consecutive_time_spans()
    {
        var chart = Chart(1, 500, 500, 501, 900);
        Assert.Equal([], Due(chart, 100, 100));
        Assert.Equal([1], Due(chart, 0, 499));
        // A note at the end of a span belongs to it. Both notes at 500 come here and not in the
        // next span, which starts at 500.
        Assert.Equal([500, 500], Due(chart, 499, 500));
        Assert.Equal([501], Due(chart, 500, 700));
        Assert.False(chart.IsFinishIndex());
        Assert.Equal([900], Due(chart, 850, 5000));
        Assert.True(chart.IsFinishIndex());
        Assert.Equal([], Due(chart, 0, 5000));
        chart.ResetAtomIndex(400, 600);
        Assert.Equal([500, 500, 501], Due(chart, 400, 600));
    }

    /// <summary>
    /// The note at 20 lies within the span but after the end mark, so it is not returned.
    /// </summary>
    [Fact]
    public void A_note_at_time_minus_one_ends_the_chart() => Assert.Equal([10], Due(Chart(10, -1, 20), 0, 100));

    [Fact]
    public void Recorded_taps_are_saved_in_order_of_time_and_two_can_become_a_long_note()
    {
        var chart = new NotesRecorder();
        chart.StartRecNotes();
        foreach (var time in new[] { 1000, 3000, 2000, 2400 }) chart.Recording(time, 1, 0);
        // Joins the tap at 2400 with the one 400 earlier in lane 1, giving one row at 2000 with
        // length 400.
        chart.EnableLongNotesGoBackFrame(2400, 400, 1);
        chart.FinishRecNotes("Song/notes_2");
        Assert.Equal("1000,1,0,0,\n2000,1,400,0,\n3000,1,0,0,\n", File.ReadAllText(Loop.Storage.Folder + "/Work/LiveData/Song/notes_2.csv"));
        chart.StartPlayNotes("Song.acb", 2);
        Assert.Equal(3, chart.GetNotesNum());
    }

    [Fact]
    public void The_flags_of_an_effect_row_tell_which_effect_starts_or_stops()
    {
        var light = new SceneObject("StageLight", Scene);
        var effects = new LiveEffectRecorder();
        // The last row has no valid time and is not counted.
        effects.LoadLiveEffect("500,Chorus,StageLight,0.5,100000\n600,,,,102021\n700,,,0,2,1.5,0.3,0.2,4,\n,,,x"u8.ToArray());
        Assert.Equal(3, effects.GetCount());
        Assert.True(effects.GetLiveEffectArom(0, out var anime) && anime is { IsAnime: true, IsOn: true, Fade: 0.5f, Index: 0 } && anime.LiveObject == light);
        Assert.True(effects.GetLiveEffectArom(1, out var monitor) && monitor is { IsMonitor: true, IsChorus: true, IsRight: true, LiveObject: null });
        Assert.True(effects.GetLiveEffectArom(2, out var crowd) && crowd is { IsCyalume: true, Param00: 1.5f, Index: 4, IsOn: false });
    }

    [Fact]
    public void The_repetitions_of_a_motion_fill_the_time_until_the_next_motion()
    {
        var dance = new DanceRecorder();
        dance.LoadDance("0,sway,0,1,0.15,\n3000,hop,1,1,0.15,\n3000,clap,2,3,0.15,\n5000,wave,0,0,0.15,\n"u8.ToArray());
        dance.FitTurns();
        // The time to the next later start is divided by the fourth field plus one: 3000 / 2, 2000
        // / 2 and 2000 / 4. The last motion gets 0.
        Assert.Equal([1500, 1000, 500, 0], Enumerable.Range(0, dance.GetCount()).Select(i => dance.GetDanceArom(i, out var row) ? row.TurnTime : -1));
    }

    private static NotesRecorder Chart(params int[] times)
    {
        var chart = new NotesRecorder();
        chart.StartPlayNotes(Encoding.UTF8.GetBytes(string.Concat(times.Select(time => $"{time},0,0,0,\n"))));
        return chart;
    }

    /// <summary>
    /// IsOnNotes must run first, as it collects the notes that are read afterwards.
    /// </summary>
    private static int[] Due(NotesRecorder chart, long from, long to) => chart.IsOnNotes(from, to)
        ? [.. Enumerable.Range(0, chart.GetReturnValueNotesNum()).Select(i => chart.GetReturnValueNotes(i, out var row) ? (int)row.Time : -1)]
        : [];
}
