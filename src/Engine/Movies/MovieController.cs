namespace Tivane.Engine;

/// <summary>
/// Shows a movie on its object: on the mesh or the picture that is there. That appears with the movie's first picture and goes when the movie
/// is stopped. Pictures that come too late are left out, so that the movie keeps to its own time.
/// </summary>
public sealed class MovieController : Component, IUpdate
{
    private Func<Stream>? file;
    private MovieDecoder? decoder;
    private Texture? texture;
    private Sprite? sprite;
    private double began;
    private double held;
    private int shown;

    /// <summary>The picture that is being made, counted on through all rounds of a loop.</summary>
    private int next;
    private int first;

    public MovieStatus Status { get; private set; }

    /// <summary>Microseconds since the first picture was shown.</summary>
    public long Time => (long)(Seconds(Game.Time.RealMoment) * 1_000_000);

    public bool Loop { get; set; }

    public bool IsPaused { get; private set; }

    /// <summary>What the pictures keep to, in seconds since the beginning, such as music; none for the movie's own time.</summary>
    public Func<double>? Clock { get; set; }

    /// <summary>The picture with which the next start begins.</summary>
    public int SeekFrame { get; set; }

    /// <summary>The picture on show, counted from 0; -1 for none.</summary>
    public int ShownFrame => Status is MovieStatus.Playing or MovieStatus.PlayEnd ? shown : -1;

    /// <summary>Chooses the movie that the next start shows.</summary>
    /// <param name="open">Called beside the main thread; the movie is read piece by piece.</param>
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
        (IsPaused, held, first) = (false, 0, Math.Max(0, SeekFrame));
        // The same movie again needs no new buffers.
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
        held = Seconds(now);
        began = now - held;
        IsPaused = isPaused;
    }

    void IUpdate.Update()
    {
        if (decoder is null || Status is not (MovieStatus.Preparing or MovieStatus.Playing)) return;
        // Moved by hand, time stands still until the picture is there.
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

    private double Seconds(double now) => Status is MovieStatus.Stop or MovieStatus.Preparing or MovieStatus.Error ? 0 : IsPaused ? held : now - began;

    private void Begin(MovieReader movie)
    {
        if (texture?.Width != movie.Width || texture.Height != movie.Height)
        {
            texture?.Dispose();
            texture = new(movie.Width, movie.Height);
            sprite = Sprite.Of(texture);
        }
        began = Game.Time.RealNow;
        Status = MovieStatus.Playing;
        next = decoder!.Picture;
        Take(movie, next);
        Show(true);
    }

    private void Continue(MovieReader movie)
    {
        // As many were due since the start; the last one stays until its time is over too.
        var due = first + (int)((Clock?.Invoke() ?? Game.Time.RealNow - began) * movie.Rate + 0.001);
        if (Loop || next < movie.Count)
        {
            // Looped only after its last picture, it has none ready.
            if (next % movie.Count != decoder!.Picture) decoder.Begin(next % movie.Count);
            else if (next <= due) Take(movie, due);
        }
        if (!Loop && due >= movie.Count) Status = MovieStatus.PlayEnd;
    }

    /// <summary>Shows the picture that is ready, and has the next one made that can still come in time.</summary>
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
