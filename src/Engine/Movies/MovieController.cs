namespace Tivane.Engine;

/// <summary>
/// Plays a movie on the mesh or picture of its object, which is visible from the movie's first frame until the movie is stopped. Frames that are
/// decoded too late are skipped, so that the movie keeps its speed.
/// </summary>
public sealed class MovieController : Component, IUpdate
{
    private Func<Stream>? file;
    private MovieDecoder? decoder;
    private Texture? texture;
    private Sprite? sprite;

    /// <summary>When the movie's first frame was shown, on the scale of <see cref="Time.RealNow"/>. Moved by the length of each pause.</summary>
    private double startedAt;

    /// <summary>Value of <see cref="Seconds"/> at the beginning of the pause.</summary>
    private double pausedAt;
    private int shown;

    /// <summary>Index of the movie's frame that is being decoded. It keeps rising when a looped movie starts again.</summary>
    private int next;

    /// <summary>Index of the movie's frame with which it was started.</summary>
    private int first;

    public MovieStatus Status { get; private set; }

    /// <summary>Microseconds since the movie's first frame was shown, without pauses.</summary>
    public long Time => (long)(Seconds(Game.Time.RealMoment) * 1_000_000);

    public bool Loop { get; set; }

    public bool IsPaused { get; private set; }

    /// <summary>
    /// Returns the time in seconds to which the movie's frames are synchronised, such as the position in a song. Null uses the time since the movie's
    /// start.
    /// </summary>
    public Func<double>? Clock { get; set; }

    /// <summary>Index of the movie's frame with which the next <see cref="Play"/> begins.</summary>
    public int SeekFrame { get; set; }

    /// <summary>Index of the movie's frame that is visible, counted from 0; -1 for none.</summary>
    public int ShownFrame => Status is MovieStatus.Playing or MovieStatus.PlayEnd ? shown : -1;

    /// <summary>Sets the movie for the next <see cref="Play"/>.</summary>
    /// <param name="open">Opens the movie's file. Called on another thread. The file stays open and is read piece by piece.</param>
    public void SetFile(Func<Stream> open)
    {
        file = open;
        decoder?.Close();
        decoder = null;
    }

    public void Play()
    {
        Stop();
        if (file is null) return;
        Status = MovieStatus.Preparing;
        (IsPaused, pausedAt, first) = (false, 0, Math.Max(0, SeekFrame));
        // If the same movie is played again, its decoder with its buffers is reused.
        if (decoder is not { IsDone: true, Error: null })
        {
            decoder?.Close();
            decoder = new(file);
        }
        decoder.Begin(first);
    }

    public void Stop()
    {
        Status = MovieStatus.Stop;
        Show(false);
    }

    public void Pause(bool isPaused)
    {
        if (IsPaused == isPaused || Status is MovieStatus.Stop or MovieStatus.Error) return;
        var now = Game.Time.RealMoment;
        pausedAt = Seconds(now);
        startedAt = now - pausedAt;
        IsPaused = isPaused;
    }

    void IUpdate.Update()
    {
        if (decoder is null || Status is not (MovieStatus.Preparing or MovieStatus.Playing)) return;
        // A manual clock stands still until the frame is decoded, so that every run shows the same pictures at the same times.
        if (Game.Time.Source is ManualClock) decoder.Wait();
        if (!decoder.IsDone) return;
        if (decoder.Error is { } error)
        {
            Game.Log.Warning($"A movie can't be shown: {error.Message}");
            Stop();
            Status = MovieStatus.Error;
            return;
        }
        var movie = decoder.Movie!;
        if (Status is MovieStatus.Preparing) Begin(movie);
        else if (!IsPaused) Continue(movie);
    }

    protected override void OnDestroy()
    {
        Stop();
        decoder?.Close();
        texture?.Dispose();
    }

    /// <summary>Seconds for which the movie has been playing at the given time, without pauses.</summary>
    private double Seconds(double now) => Status is MovieStatus.Stop or MovieStatus.Preparing or MovieStatus.Error ? 0 : IsPaused ? pausedAt : now - startedAt;

    private void Begin(MovieReader movie)
    {
        if (texture?.Width != movie.Width || texture.Height != movie.Height)
        {
            texture?.Dispose();
            texture = new(movie.Width, movie.Height);
            sprite = Sprite.Of(texture);
        }
        startedAt = Game.Time.RealNow;
        Status = MovieStatus.Playing;
        next = decoder!.Picture;
        Take(movie, next);
        Show(true);
    }

    private void Continue(MovieReader movie)
    {
        // Index of the movie's frame for the current time. It exceeds the last frame's index only after that frame has been visible for its full
        // duration. The small addition evens out rounding errors.
        var due = first + (int)((Clock?.Invoke() ?? Game.Time.RealNow - startedAt) * movie.Rate + 0.001);
        if (Loop || next < movie.Count)
        {
            // If looping was switched on only after the last frame, the decoder has not been asked for the next one yet.
            if (next % movie.Count != decoder!.Picture) decoder.Begin(next % movie.Count);
            else if (next <= due) Take(movie, due);
        }
        if (!Loop && due >= movie.Count) Status = MovieStatus.PlayEnd;
    }

    /// <summary>Shows the decoded frame and starts to decode the next one. Skips frames whose time is already over.</summary>
    private void Take(MovieReader movie, int due)
    {
        texture!.Replace(decoder!.Pixels);
        shown = decoder.Picture;
        next = Math.Max(next + 1, due);
        if (Loop || next < movie.Count) decoder.Begin(next % movie.Count);
    }

    private void Show(bool isOn)
    {
        if (Get<MeshRenderer>() is { } mesh)
        {
            if (isOn) mesh.Sprite = sprite;
            mesh.Enabled = isOn;
        }
        if (Get<RawImage>() is { } image)
        {
            if (isOn) image.Texture = texture;
            image.Enabled = isOn;
        }
    }
}
