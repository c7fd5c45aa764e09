using System.Diagnostics;
using Tivane.Art.Interface;
using Tivane.ContentBuilder;

return args switch
{
    _ when args.Contains("--help") => Explain(Console.Out, 0),
    ["build", "--timing"] => Build(Path.Combine("artifacts", "content"), "artifacts", isTimed: true),
    // As a name it would become a folder.
    _ when Array.Find(args, static argument => argument.StartsWith('-')) is { } option => Explain(Console.Error, 1, $"There is no option '{option}' here.\n\n"),
    ["build"] => Build(Path.Combine("artifacts", "content"), "artifacts"),
    ["build", var output] => Build(output),
    ["sheets", var folder, .. var names] => Sheets.Draw(folder, names),
    ["listen", var folder, .. var names] => Listening.Run(folder, names),
    _ => Explain(Console.Error, 1),
};

static int Build(string output, string? delivery = null, bool isTimed = false)
{
    if (!Directory.Exists("content")) return Explain(Console.Error, 1);
    // Their scenes and tables are checked like all others.
    Tivane.Samples.Register();
    var watch = Stopwatch.StartNew();
    // Songs have long stretches for a single thread: they must not wait until pictures let go of one.
    ThreadPool.SetMinThreads(2 * Environment.ProcessorCount, Environment.ProcessorCount);
    var written = SourceFile.In("content");
    if (Enumerable.ToArray([.. NumberCheck.FindMistakes(written), .. SoundJobs.FindMistakes(written)]) is { Length: > 0 } mistakes) return Tell(mistakes);
    using var patience = new Timer(static _ => Console.WriteLine("Making content; when much is new, this takes a minute or more."), null,
        TimeSpan.FromSeconds(8), Timeout.InfiniteTimeSpan);
    var builder = new Builder(output);
    try
    {
        // Songs leave processors idle, and pictures fill them.
        var sounds = Task.Run(() => delivery is null ? []
            : Timetable.Measure("sounds and films", () => Delivery.BuildSounds(delivery, PackContent.In("content", Path.Combine(delivery, "lines")))));
        var problems = Timetable.Measure("assets and checks", () => Content.Build("content", builder));
        // Nobody waits for a song to hear of a mistake in a table.
        Tell(problems);
        var unmade = sounds.GetAwaiter().GetResult();
        Tell(unmade);
        problems = [.. problems, .. unmade];
        if (problems.Count == 0 && delivery is not null)
        {
            var (assets, rules) = (Timetable.Measure("references", () => new BuiltAssets(output, builder.Fingerprints)),
                PackageRules.Read(Path.Combine("content", PackageRules.FileName)));
            problems = Timetable.Measure("packages", () => Delivery.Build(delivery, assets, rules, PackContent.IsBuiltIn, DeliverySettings.In("content")));
            Tell(problems);
        }
        if (isTimed) Timetable.Print(Console.Out);
        if (builder.Done.Count > 0 && Typefaces.Chosen != Typefaces.Designed)
            Console.WriteLine($"All letters are those of {Typefaces.Chosen}, because the font {Typefaces.Designed} is missing. Install it and build again.");
        if (builder.Done.Count > 0)
            Console.WriteLine($"Content: {builder.Done.Count} {(builder.Done.Count == 1 ? "part" : "parts")} made in {watch.Elapsed.TotalSeconds:0.0} s.");
        return problems.Count == 0 ? 0 : 1;
    }
    // The cast and its like are read before any picture can be listed; their messages name file and line. Others name a file that can't be read or written.
    catch (Exception exception) when (exception.GetBaseException() is FormatException or IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine(exception.GetBaseException().Message);
        return 1;
    }
}

static int Tell(IReadOnlyList<Problem> problems)
{
    foreach (var problem in problems) Console.Error.WriteLine(problem);
    return 1;
}

static int Explain(TextWriter output, int code, string reason = "")
{
    output.WriteLine(reason + """
        Run it from the project's folder, with one of:
          build                   brings the built content up to date, and what is hosted
          build --timing          the same, and tells what took how long
          build OUTPUT            builds the client's own assets alone, into another folder
          sheets FOLDER [NAME…]   draws sheets that show the art: all, those whose names begin so, or pictures with this in their paths
          listen FOLDER [NAME…]   makes sounds as WAV files, measures and draws them: songs, effects and lines whose names begin so
        """);
    return code;
}
