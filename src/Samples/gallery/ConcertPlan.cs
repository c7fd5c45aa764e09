namespace Tivane;

/// <summary>List of the songs in the concert. A tap on a song removes it.</summary>
public sealed class ConcertPlan : Component
{
    private readonly List<SampleSong> songs = [];

    [FromScene] private Template? cover;
    [FromScene] private GlidingGroup? list;
    [FromScene] private ScrollView? scroll;
    [FromScene] private IShowsText? sum;

    /// <summary>Tells the player how to add songs. Shown while the list is empty.</summary>
    [FromScene] private SceneObject? hint;

    [FromScene] public SceneEvent OnChanged { get; } = new();

    public IReadOnlyList<SampleSong> Songs => songs;

    /// <summary>Adds a song to the end of the plan.</summary>
    /// <returns>The song's cover in the plan.</returns>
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
            // Corrects the scroll position without an animation: while the list scrolls, the player's next tap would only stop it.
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
