using System.Numerics;

namespace Tivane;

/// <summary>List of all songs, as rows with text or as covers. One song is selected.</summary>
public sealed class SongBook : Component
{
    /// <summary>Smallest distance between the selected row and the edge of the list, in units.</summary>
    private const float Margin = 14;

    private readonly List<SongRow> rows = [];

    [FromScene] private Template? row;
    [FromScene] private GridGroup? list;
    [FromScene] private ScrollView? scroll;
    [FromScene] private Vector2 rowSize;
    [FromScene] private Vector2 coverSize;

    [FromScene] public List<SampleSong> Songs { get; private set; } = [];

    [FromScene] public SceneEvent<SampleSong> OnChosen { get; } = new();

    /// <param name="concert">The songs of the concert, in the order in which they are sung.</param>
    public void ShowNumbers(IReadOnlyList<SampleSong> concert)
    {
        foreach (var row in rows) row.ShowNumber(0);
        for (var i = 0; i < concert.Count; i++) rows[Songs.IndexOf(concert[i])].ShowNumber(i + 1);
    }

    protected override void OnCreate()
    {
        // If the player taps one tab after another, every row may start new movements before its previous ones have ended. Enough tweens for that are
        // created in advance.
        Game.Tweens.Prepare(Songs.Count * 6, 0);
        foreach (var song in Songs)
        {
            var created = row!.Create<SongRow>(list!.Object, row => row.Song = song);
            var choice = created.Get<Toggle>()!;
            choice.Group = list.Get<ToggleGroup>();
            choice.OnValueChanged.Add(isOn => { if (isOn) Choose(created); });
            rows.Add(created);
        }
    }

    protected override void OnStart()
    {
        Game.Layout.Rebuild(list!.Object);
        rows[0].Get<Toggle>()!.IsOn = true;
    }

    private void Choose(SongRow row)
    {
        BringIntoView(row.Transform);
        OnChosen.Invoke(row.Song);
    }

    /// <summary>Scrolls the list smoothly if a row is not completely visible.</summary>
    private void BringIntoView(Transform row)
    {
        var (window, middle) = (scroll!.View.Rect, scroll.View.ToLocal(row.WorldPosition).Y);
        var reach = row.Size.Y / 2 + Margin;
        var way = MathF.Min(0, window.Max.Y - middle - reach) + MathF.Max(0, window.Min.Y - middle + reach);
        if (way != 0) scroll.GlideDistance = new(0, way);
    }

    /// <summary>Filters the songs. 0 shows all of them, 1 the lively ones, 2 the calm ones.</summary>
    private void OnMood(int mood) => Change(() =>
    {
        foreach (var row in rows) row.Object.Active = mood == 0 || row.Song.IsCalm == (mood == 2);
    });

    /// <summary>Shows the songs as rows with text (0) or as covers (1).</summary>
    private void OnLook(int look) => Change(() =>
    {
        // The grid calculates from the cell size how many columns fit into the list.
        list!.CellSize = look == 1 ? coverSize : rowSize;
        foreach (var row in rows) row.ShowAsCover(look == 1);
    });

    private void Change(Action change) => list!.Get<GlidingGroup>()!.Change(() =>
    {
        change();
        scroll!.VerticalPosition = 1;
    });
}
