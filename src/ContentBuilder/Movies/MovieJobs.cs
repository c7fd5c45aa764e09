using SkiaSharp;
using Tivane.Art.Catalogue;
using Tivane.Art.Rendering;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

public static class MovieJobs
{
    /// <summary>Frames per second. The exact rate is a little higher, so that a whole number of frames fills the film.</summary>
    private const float Rate = 24;

    public static IEnumerable<Job> All(IReadOnlyList<SourceFile> sources) =>
    [
        .. Drawn(MoviePictures.OfSongs(Songs(sources)), ReachedCode.FingerprintOf(MoviePictures.OfSongs)),
        .. Drawn(MoviePictures.OfCards(), ReachedCode.FingerprintOf(MoviePictures.OfCards)),
    ];

    /// <param name="code">Hash of all code that draws the films.</param>
    private static IEnumerable<Job> Drawn(IEnumerable<Film> films, string code) => films.Select(film =>
    {
        // A film plays in a loop, so a whole number of frames has to fill exactly its length. Otherwise it would drift from the music.
        var count = MathF.Ceiling(film.Seconds * Rate);
        var rate = count / film.Seconds;
        var name = $"{string.Join(' ', film.Paths)} {film.Width} {film.Height} {rate}";
        return new Job(film.Paths[0], $"{code} {name}", () =>
        {
            var pictures = SideBySide.Do([.. Enumerable.Range(0, (int)count)],
                picture => new Recording(SKRect.Create(film.Width, film.Height), canvas => film.Draw(canvas, picture / rate)));
            return new Plan(Fingerprint.Of(SideBySide.Do(pictures, picture => (name, picture.Read()))), () =>
            {
                var file =
                    MovieWriter.Write(film.Width, film.Height, rate, film.Seconds, (canvas, time) => pictures[(int)MathF.Round(time * rate)].Draw(canvas));
                return film.Paths.Select(path => (path, file));
            }, pictures);
        });
    });

    /// <summary>Returns the name and tempo of each song that is played on stage. These are all songs that don't loop.</summary>
    private static IEnumerable<(string Music, double Tempo)> Songs(IReadOnlyList<SourceFile> sources) =>
        from source in sources
        where source.Is(SoundJobs.SongEnding)
        let score = SoundJobs.Arrange(source).Score
        where !score.Loops
        select (Path.GetFileName(score.Cue), (double)score.Tempo);
}
