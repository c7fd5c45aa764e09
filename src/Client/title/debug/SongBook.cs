/*
 * Builds one row per song in OnCreate and keeps the rows in the order of Songs, so that an index
 * in one list fits the other. The rows' toggles share a group and report the choice through
 * OnChosen. Filters and the change between rows and covers both go through Change, which lets the
 * GlidingGroup carry them out.
 */
using System.Numerics;

namespace Tivane;

/// <summary>All songs, as rows or as covers. One of them is chosen.</summary>
public sealed class SongBook : Component
{
    private readonly List<SongRow> rows = [];

    [FromScene] private Template? row;
    [FromScene] private GridGroup? list;
    [FromScene] private ScrollView? scroll;
    [FromScene] private Vector2 rowSize;
    [FromScene] private Vector2 coverSize;

    [FromScene] public List<SampleSong> Songs { get; private set; } = [];

    [FromScene] public SceneEvent<SampleSong> OnChosen { get; } = new();

    /// <param name="concert">The songs that are sung tonight, in their order.</param>
    public void ShowNumbers(IReadOnlyList<SampleSong> concert)
    {
        // Clears the numbers of an earlier concert, as songs missing from the new one aren't
        // touched below.
        foreach (var row in rows) row.ShowNumber(0);
        // The concert's first song gets 1, its third 3. Each must be in Songs, or IndexOf returns
        // -1.
        for (var i = 0; i < concert.Count; i++) rows[Songs.IndexOf(concert[i])].ShowNumber(i + 1);
    }

    protected override void OnCreate()
    {
        foreach (var song in Songs)
        {
            var created = row!.Create<SongRow>(list!.Object, row => row.Song = song);
            var choice = created.Get<Toggle>()!;
            choice.Group = list.Get<ToggleGroup>();
            choice.OnValueChanged.Add(isOn => { if (isOn) OnChosen.Invoke(song); });
            rows.Add(created);
        }
    }

    /// <summary>
    /// Needs at least one song.
    /// </summary>
    protected override void OnStart() => rows[0].Get<Toggle>()!.IsOn = true;

    private void OnAll(bool isOn) => Filter(isOn, _ => true);

    private void OnLively(bool isOn) => Filter(isOn, song => !song.IsCalm);

    private void OnCalm(bool isOn) => Filter(isOn, song => song.IsCalm);

    private void Filter(bool isOn, Func<SampleSong, bool> isShown)
    {
        // Ignores the filter that is being switched off.
        if (!isOn) return;
        Change(() =>
        {
            foreach (var row in rows) row.Object.Active = isShown(row.Song);
        });
    }

    private void OnCovers(bool areShown) => Change(() =>
    {
        // The grid finds out how many fit side by side.
        list!.CellSize = areShown ? coverSize : rowSize;
        foreach (var row in rows) row.ShowAsCover(areShown);
    });

    private void Change(Action change) => list!.Get<GlidingGroup>()!.Change(() =>
    {
        change();
        scroll!.VerticalPosition = 1;
    });
}
