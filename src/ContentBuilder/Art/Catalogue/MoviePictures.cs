using SkiaSharp;

namespace Tivane.Art.Catalogue;

/// <summary>A short film, which the builder draws frame by frame.</summary>
/// <param name="Paths">The paths under which the game loads the film.</param>
/// <param name="Width">Width in pixels, a multiple of 16.</param>
/// <param name="Height">Height in pixels, a multiple of 16.</param>
/// <param name="Seconds">Length of the film. Looping films start again after this time.</param>
/// <param name="Draw">Draws the frame for a time in seconds.</param>
public sealed record Film(string[] Paths, int Width, int Height, float Seconds, Action<SKCanvas, float> Draw);

/// <summary>The films on the monitors of the stages. On the screen, a monitor is about 200 units wide.</summary>
public static class MoviePictures
{
    internal const int Width = 256, Height = 192;

    /// <param name="tempos">The id of each song with its tempo in beats per minute.</param>
    public static IEnumerable<Film> OfSongs(IEnumerable<(string Music, double Tempo)> tempos) => tempos.SelectMany(static song => SongFilms.Of(song.Music, song.Tempo));

    public static IEnumerable<Film> OfCards() => CutInFilms.All;
}
