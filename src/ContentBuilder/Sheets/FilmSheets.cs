/*
 * Reduces films to strips of stills at half of 256 by 192 pixels, two strips to a row. Songs and
 * CutIns gather their films anew at each read, and Of turns them into one sheet.
 */
using SkiaSharp;
using Tivane.Art.Catalogue;

namespace Tivane.ContentBuilder;

/// <summary>Overview sheets of the movies, with six frames of each side by side.</summary>
internal static class FilmSheets
{
    private const int Moments = 6, Columns = 2, Width = 256, Height = 192;

    public static Sheet Songs => Of("films-songs", [.. MoviePictures.OfSongs(Enumerable.Range(1, 7).Select(static song => ($"61000000{song}", 120.0)))]);

    public static Sheet CutIns => Of("films-cards", [.. MoviePictures.OfCards()]);

    /// <summary>
    /// Rounds the number of rows up: 7 films in 2 columns need (7 + 1) / 2 = 4 rows, or 384 pixels.
    /// </summary>
    private static Sheet Of(string name, Film[] films) =>
        new(name, Width / 2 * Moments * Columns, (films.Length + Columns - 1) / Columns * Height / 2, canvas =>
        {
            for (var i = 0; i < films.Length * Moments; i++)
            {
                var (film, moment) = (films[i / Moments], i % Moments);
                Sheet.At(canvas, i / Moments % Columns * Moments * Width / 2 + moment * Width / 2, i / Moments / Columns * Height / 2, 0.5f, () =>
                {
                    canvas.Save();
                    // Samples a tenth into each sixth of the film, which avoids the very start and
                    // end: 120 seconds give 2, 22, 42 and so on up to 102.
                    film.Draw(canvas, film.Seconds * (moment + 0.1f) / Moments);
                    canvas.Restore();
                });
            }
        });
}
