namespace Tivane;

/// <summary>Plays a movie out of a pack on its object.</summary>
[Requires(typeof(MovieController))]
public sealed class MovieKinevoPlayer : Component
{
    private MovieController? controller;
    private string chosen = "";

    public bool IsPaused => Controller.IsPaused;

    private MovieController Controller => controller ??= Get<MovieController>()!;

    /// <param name="fileName">Such as "Movie/Live/1.usm"; <see cref="MovieKinevoService"/> has made it ready.</param>
    public void Play(string fileName)
    {
        if (fileName != chosen) Controller.SetFile(() => Open(fileName));
        chosen = fileName;
        Controller.Play();
    }

    public void Stop() => Controller.Stop();

    public void Pause() => Controller.Pause(true);

    public void UnPause() => Controller.Pause(false);

    /// <summary>Chooses the picture with which the next start begins.</summary>
    public void SetPlayFrame(int frame) => Controller.SeekFrame = frame;

    /// <summary>Movies are only ever sought by picture.</summary>
    public void SetPlaySecond(float sec) { }

    /// <param name="clock">What the next start keeps to, in seconds since its beginning; none for its own time.</param>
    public void SetClock(Func<double>? clock) => Controller.Clock = clock;

    public void SetLoop(bool loop) => Controller.Loop = loop;

    public int GetPlayMilliSecond() => (int)(Controller.Time / 1000);

    public float GetPlaySecond() => Controller.Time / 1_000_000f;

    /// <summary>Also true before the first start, and for a movie that can't be shown: nobody may wait for it for ever.</summary>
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
