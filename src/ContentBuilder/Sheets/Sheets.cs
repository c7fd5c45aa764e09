/*
 * Gathers the sheets of the other classes, along with screens, stages and single pictures, in one
 * list, and renders the chosen ones to PNG files. Draw resolves each name through Find, which
 * falls back to BuiltSheets, and reports names without a match through Unknown. Then it runs the
 * drawing actions of the found sheets in parallel.
 */
using System.Diagnostics;
using SkiaSharp;
using Tivane.Art.Cards;
using Tivane.Art.Live;
using Tivane.Art.Pictures;
using Tivane.Art.Stories;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>All overview sheets that the command <c>sheets</c> can draw, with which developers judge the pictures.</summary>
public static class Sheets
{
    /// <summary>
    /// Built once, when the class is first used, so the game sheet is present only if its
    /// screenshots exist at that moment. Names become file names and are compared to remove
    /// duplicates, so they must differ.
    /// </summary>
    public static readonly IReadOnlyList<Sheet> All =
    [
        new("screen-title", 1280, 720, TitleScreen.Draw),
        new("screen-home", 1280, 720, HomeScreen.Draw),
        new("screen-story", 1280, 720, StoryScreen.Draw),
        .. Stage.Ids.Select(id => new Sheet($"screen-live-{id}", 1280, 720, canvas => new LiveScreen(canvas).Draw(id, id))),
        .. Stage.Ids.Select(id => new Sheet($"stage-{id}", 1280, 720, canvas => Stage.Draw(canvas, id))),
        .. StageFloor.Ids.Select(id => new Sheet($"floor-{id}", 1280, 720, canvas => StageFloor.Draw(canvas, id))),
        new("interface-kit", 1280, 960, Kit.Draw),
        new("interface-icons", 1200, 610, Kit.Icons),
        .. IdolSheets.All,
        .. StageSheets.All,
        .. SmallSheets.All,
        .. CardSheets.All,
        .. BuiltSheets.All,
        .. GameSheet.All,
        .. Still.Ids.Select(id => new Sheet($"still-{id}", 1280, 720, canvas => Still.Draw(canvas, id))),
        .. Jacket.Ids.Select(id => new Sheet($"jacket-{id}", Jacket.Size, Jacket.Size, canvas => Jacket.Draw(canvas, id, TitleOn(id)))),
        new("items", 976, 496, canvas =>
        {
            canvas.Clear(Sheet.Paper);
            // Six items in a row, 160 pixels apart, make 16 + 6 * 160 = 976 in width; the height
            // of 496 has room for three rows, or 18 items.
            for (var i = 0; i < Item.All.Count; i++) Sheet.At(canvas, 16 + i % 6 * 160, 16 + i / 6 * 160, 1, () => Item.Draw(canvas, Item.All[i]));
        }),
        new("event-banner", EventBanner.Width, EventBanner.Height, canvas => EventBanner.Draw(canvas, "Summer Sky\nFestival", "Aug 1 – Aug 14", 3, 8, 1)),
        new("announcement", 1000, 680, canvas =>
        {
            canvas.Clear(Sheet.Paper);
            Sheet.At(canvas, 50, 60, 1,
                () => Announcement.Draw(canvas, "Starlight Relay", "The big race for the brightest song is coming!",
                    "Nine idols, one baton.", StoryPlace.All[9], 7, 9, 1));
        }),
        new("lottery", 1280, 720, canvas => LotteryVisual.Draw(canvas, new(0xFF, 0x98, 0x5A), 7, 4, 2)),
        new("login-calendar", 1280, 720, canvas => LoginCalendar.Draw(canvas, 5, "Daily Gifts", 2)),
        FilmSheets.Songs,
        FilmSheets.CutIns,
        new("loading", 1280, 720, LoadingScreen.Draw),
    ];

    /// <summary>
    /// Draws all sheets whose names begin with one of the given names, or all if none are given. A name that matches no sheet gives a sheet of the
    /// pictures whose paths contain it.
    /// </summary>
    public static int Draw(string folder, string[] names)
    {
        Directory.CreateDirectory(folder);
        // Distinct comes first because ToDictionary throws on a repeated key. ToArray runs each
        // search just once, as its result is read again below.
        var found = names.Distinct().ToDictionary(static name => name, static name => Find(name).ToArray());
        string[] unknown = [.. found.Keys.Where(name => found[name].Length == 0)];
        foreach (var name in unknown) Console.Error.WriteLine(Unknown(name));
        // Overlapping names, such as 'screen' and 'screen-home', find the same sheet, and without
        // DistinctBy two threads could write one file at once. If names were given but none
        // matched, nothing is drawn.
        Parallel.ForEach(names.Length == 0 ? All : found.Values.SelectMany(static sheets => sheets).DistinctBy(static sheet => sheet.Name), sheet =>
        {
            var watch = Stopwatch.StartNew();
            // Each sheet gets a surface of its own, so the threads don't share a canvas.
            using var surface = SKSurface.Create(new SKImageInfo(sheet.Width, sheet.Height));
            sheet.Draw(surface.Canvas);
            using var image = surface.Snapshot();
            using var data = image.Encode(SKEncodedImageFormat.Png, 90);
            File.WriteAllBytes(Path.Combine(folder, sheet.Name + ".png"), data.ToArray());
            Console.WriteLine($"{sheet.Name,-24} {watch.ElapsedMilliseconds,5} ms");
        });
        // Gives 1 if a name was unknown, even though the sheets for the other names have been
        // drawn.
        return unknown.Length == 0 ? 0 : 1;
    }

    private static string Unknown(string name)
    {
        // Takes the part before the first hyphen, so 'screen-title' and 'screen-home' both give
        // 'screen', which is listed once.
        string[] kinds = [.. All.Select(static sheet => sheet.Name.Split('-')[0]).Distinct().Order(StringComparer.Ordinal)];
        var hint = NearestName.HintOr($"; sheets begin with {string.Join(", ", kinds)}", name, [.. kinds, .. All.Select(static sheet => sheet.Name)]);
        return $"No sheet's name begins with '{name}', and no picture's path has it{hint}";
    }

    /// <summary>Returns the title to draw on a song's cover. Covers that no song uses yet get an example title.</summary>
    private static string TitleOn(int cover) => StageSong.All.FirstOrDefault(song => song.Cover == cover)?.Title ?? "Song Title";

    private static IEnumerable<Sheet> Find(string name)
    {
        // The comparison is case-sensitive, and built pictures are searched only if no sheet
        // begins with the name.
        Sheet[] begun = [.. All.Where(sheet => sheet.Name.StartsWith(name, StringComparison.Ordinal))];
        return begun.Length > 0 ? begun : BuiltSheets.With(name);
    }
}
