using SkiaSharp;

namespace Tivane.Art.Catalogue;

/// <summary>A short film: how it is drawn at each moment, in seconds, in a rectangle from 0,0 to its size.</summary>
/// <param name="Paths">Under which the game asks for it.</param>
/// <param name="Width">In pixels, a multiple of 16 like the height.</param>
/// <param name="Height">In pixels.</param>
/// <param name="Seconds">How long it is, or a round of it.</param>
/// <param name="Draw">Draws a moment.</param>
public sealed record Film(string[] Paths, int Width, int Height, float Seconds, Action<SKCanvas, float> Draw);

/// <summary>What runs on the monitors of the stages. They are seen about 200 units wide.</summary>
public static class MoviePictures
{
    internal const int Width = 256, Height = 192;

    /// <param name="tempos">Of each song by its id: beats a minute.</param>
    public static IEnumerable<Film> OfSongs(IEnumerable<(string Music, double Tempo)> tempos) => tempos.SelectMany(static song => SongFilms.Of(song.Music, song.Tempo));

    public static IEnumerable<Film> OfCards() => CutInFilms.All;
}
