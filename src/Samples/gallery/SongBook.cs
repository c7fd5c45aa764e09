using System.Numerics;

namespace Tivane;

/// <summary>All songs, as rows or as covers. One of them is chosen.</summary>
public sealed class SongBook : Component
{
    /// <summary>Between a row that was brought into view and the edge.</summary>
    private const float Margin = 14;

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
        foreach (var row in rows) row.ShowNumber(0);
        for (var i = 0; i < concert.Count; i++) rows[Songs.IndexOf(concert[i])].ShowNumber(i + 1);
    }

    protected override void OnCreate()
    {
        // Who taps one tab right after the other lets every row set off anew before its former movements are over.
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

    /// <summary>Lets the list glide until a row that its edge cuts is seen as a whole.</summary>
    private void BringIntoView(Transform row)
    {
        var (window, middle) = (scroll!.View.Rect, scroll.View.ToLocal(row.WorldPosition).Y);
        var reach = row.Size.Y / 2 + Margin;
        var way = MathF.Min(0, window.Max.Y - middle - reach) + MathF.Max(0, window.Min.Y - middle + reach);
        if (way != 0) scroll.GlideWay = new(0, way);
    }

    /// <summary>All songs, the lively ones or the calm ones.</summary>
    private void OnMood(int mood) => Change(() =>
    {
        foreach (var row in rows) row.Object.Active = mood == 0 || row.Song.IsCalm == (mood == 2);
    });

    /// <summary>A list, or covers.</summary>
    private void OnLook(int look) => Change(() =>
    {
        // The grid finds out how many fit side by side.
        list!.CellSize = look == 1 ? coverSize : rowSize;
        foreach (var row in rows) row.ShowAsCover(look == 1);
    });

    private void Change(Action change) => list!.Get<GlidingGroup>()!.Change(() =>
    {
        change();
        scroll!.VerticalPosition = 1;
    });
}
