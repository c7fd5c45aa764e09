namespace Tivane;

/// <summary>Plays a movie from a pack, and shows it on the same object.</summary>
[Requires(typeof(MovieController))]
public sealed class MovieKinevoPlayer : Component
{
    private MovieController? controller;
    private string chosen = "";

    public bool IsPaused => Controller.IsPaused;

    private MovieController Controller => controller ??= Get<MovieController>()!;

    /// <param name="fileName">For example "Movie/Live/1.usm". <see cref="MovieKinevoService"/> must have loaded the movie before.</param>
    public void Play(string fileName)
    {
        if (fileName != chosen) Controller.SetFile(() => Open(fileName));
        chosen = fileName;
        Controller.Play();
    }

    public void Stop() => Controller.Stop();

    public void Pause() => Controller.Pause(true);

    public void UnPause() => Controller.Pause(false);

    /// <summary>Sets the frame at which the next playback starts.</summary>
    public void SetPlayFrame(int frame) => Controller.SeekFrame = frame;

    /// <summary>Does nothing: the start position can only be set as a frame number, with <see cref="SetPlayFrame"/>.</summary>
    public void SetPlaySecond(float sec) { }

    /// <param name="clock">
    /// Returns the time in seconds to which the movie is synchronised, such as that of the music. Null to let the movie run by itself.
    /// </param>
    public void SetClock(Func<double>? clock) => Controller.Clock = clock;

    public void SetLoop(bool loop) => Controller.Loop = loop;

    public int GetPlayMilliSecond() => (int)(Controller.Time / 1000);

    public float GetPlaySecond() => Controller.Time / 1_000_000f;

    /// <summary>
    /// Returns whether no movie is playing. Also true before the first start and after an error, so that nothing waits forever for the end.
    /// </summary>
    public bool IsPlayEnd() => Controller.Status is MovieStatus.PlayEnd or MovieStatus.Stop or MovieStatus.Error;

    private static Stream Open(string fileName)
    {
        if (BindoraService.Instance.Binder.TryOpen(fileName, out var stream)) return stream;
        var files = BindoraService.Instance.VerdoIndex.FileIndex;
        throw new FileNotFoundException(files.ContainsKey(fileName)
            ? $"The pack of '{fileName}' is not loaded. {nameof(MovieKinevoService)} does that."
            : $"There is no movie '{fileName}'{NearestName.HintOr(".", fileName, files.Keys)}");
    }
}
