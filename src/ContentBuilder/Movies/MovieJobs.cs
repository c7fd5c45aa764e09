using SkiaSharp;
using Tivane.Art.Catalogue;
using Tivane.Art.Rendering;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

public static class MovieJobs
{
    private const float Rate = 24;

    public static IEnumerable<Job> All => MoviePictures.All.Select(static film =>
        new Job(film.Path, $"{Fingerprint.OfCodeWith(typeof(Film))} {MovieReader.Version}", () => [(film.Path, MovieWriter.Write(film.Width, film.Height, Rate, film.Seconds, film.Draw))])
        {
            Exact = () => Fingerprint.Of([.. Enumerable.Range(0, (int)(film.Seconds * Rate)).AsParallel().AsOrdered()
                .Select(picture => ($"{film} {MovieReader.Version}", Recording.Of(SKRect.Create(film.Width, film.Height), canvas => film.Draw(canvas, picture / Rate))))]),
        });
}
