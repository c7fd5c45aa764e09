namespace Tivane;

/// <summary>The songs of tonight's concert, side by side. A tap on one takes it off.</summary>
public sealed class ConcertPlan : Component
{
    private readonly List<SampleSong> songs = [];

    [FromScene] private Template? cover;
    [FromScene] private GlidingGroup? list;
    [FromScene] private ScrollView? scroll;
    [FromScene] private IShowsText? sum;

    /// <summary>What to do, while there is nothing on it.</summary>
    [FromScene] private SceneObject? hint;

    [FromScene] public SceneEvent OnChanged { get; } = new();

    public IReadOnlyList<SampleSong> Songs => songs;

    /// <summary>Puts a song at the end.</summary>
    /// <returns>Its cover.</returns>
    public Gliding Add(SampleSong song)
    {
        SceneObject created = null!;
        list!.Change(() =>
        {
            created = cover!.Create(list.Object);
            created.GetBelow<Image>()!.Sprite = song.Jacket;
            created.Get<Button>()!.OnClick.Add(() => Remove(song, created));
            scroll!.HorizontalPosition = 1;
        });
        songs.Add(song);
        ShowSum();
        return created.GetBelow<Gliding>()!;
    }

    private void Remove(SampleSong song, SceneObject created)
    {
        list!.Change(() =>
        {
            created.Destroy();
            // The covers glide to where they belong; the view need not spring back after them, and would take the next tap for a catch.
            Game.Layout.Rebuild(list.Object);
            scroll!.HorizontalPosition = MathF.Min(1, scroll.HorizontalPosition);
        });
        songs.Remove(song);
        ShowSum();
    }

    private void ShowSum()
    {
        sum!.Text = songs.Count == 1 ? $"1 song  ·  {SampleSong.TimeOf(songs[0].Seconds)}"
            : $"{songs.Count} songs  ·  {SampleSong.TimeOf(songs.Sum(song => song.Seconds))}";
        hint!.Active = songs.Count == 0;
        OnChanged.Invoke();
    }
}
