namespace Tivane.Engine;

public enum MovieStatus
{
    Stop = 0,
    Preparing = 1,
    Playing = 2,
    PlayEnd = 3,
    Error = 4,
}

/// <summary>Shows a movie on the material of its object's picture.</summary>
public sealed class MovieController : Component
{
    public MovieStatus Status => MovieStatus.Stop;

    /// <summary>Microseconds since the movie's beginning.</summary>
    public long Time => 0;

    public bool Loop { get; set; }

    public bool IsPaused { get; private set; }

    /// <summary>The picture with which the next start begins.</summary>
    public int SeekFrame { get; set; }

    public void SetFile(string fileName) => Game.Log.Warning($"No movies yet: {fileName}");

    /// <summary>Starts the movie; the object's picture shows it from its first picture on.</summary>
    public void Play() { }

    public void Stop() { }

    public void Pause(bool isPaused) => IsPaused = isPaused;
}
