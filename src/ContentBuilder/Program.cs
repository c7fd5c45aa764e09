using System.Diagnostics;
using Tivane.Art.Interface;
using Tivane.ContentBuilder;

return args switch
{
    _ when args.Contains("--help") => Explain(Console.Out, 0),
    ["build", "--timing"] => Build(Path.Combine("artifacts", "content"), "artifacts", isTimed: true),
    // Other options are rejected, because they would be taken for the name of an output folder.
    _ when Array.Find(args, static argument => argument.StartsWith('-')) is { } option => Explain(Console.Error, 1, $"The option '{option}' is unknown.\n\n"),
    ["build"] => Build(Path.Combine("artifacts", "content"), "artifacts"),
    ["build", var output] => Build(output),
    ["publish", var folder] => Publish(folder),
    ["sheets", var folder, .. var names] => Sheets.Draw(folder, names),
    ["listen", var folder, .. var names] => Listening.Run(folder, names),
    _ => Explain(Console.Error, 1),
};

static int Build(string output, string? delivery = null, bool isTimed = false)
{
    if (!Directory.Exists("content")) return Explain(Console.Error, 1);
    // Registers the sample views and server calls, because the build checks their scenes and tables, too.
    Tivane.Samples.Register();
    var watch = Stopwatch.StartNew();
    // Allows more threads than processors. Otherwise songs, which take longest, would have to wait until a picture is finished and its
    // thread is free.
    ThreadPool.SetMinThreads(2 * Environment.ProcessorCount, Environment.ProcessorCount);
    var written = SourceFile.In("content");
    Problem[] mistakes = [.. Formats.FindMistakes(written), .. NumberCheck.FindMistakes(written), .. SoundJobs.FindMistakes(written)];
    if (mistakes.Length > 0) return Print(mistakes);
    using var notice = new Timer(static _ => Console.WriteLine("Building the content. If much of it has changed, this takes a minute or more."), null,
        TimeSpan.FromSeconds(8), Timeout.InfiniteTimeSpan);
    var builder = new Builder(output);
    try
    {
        // Sounds and movies are built at the same time as all other assets, because songs don't use all processors.
        var sounds = Task.Run(() => delivery is null ? []
            : Timetable.Measure("sounds and films", () => Delivery.BuildSounds(delivery, PackContent.In("content", Path.Combine(delivery, "lines")))));
        var problems = Timetable.Measure("assets and checks", () => Content.Build("content", builder));
        // Mistakes in scenes, texts and tables are printed now, before the songs are finished.
        Print(problems);
        var soundProblems = sounds.GetAwaiter().GetResult();
        Print(soundProblems);
        problems = [.. problems, .. soundProblems];
        if (problems.Count == 0 && delivery is not null)
        {
            var (assets, rules) = (Timetable.Measure("references", () => new BuiltAssets(output, builder.ExactHashes)),
                PackageRules.Read(Path.Combine("content", PackageRules.FileName)));
            problems = Timetable.Measure("packages", () => Delivery.Build(delivery, assets, rules, PackContent.IsBuiltIn, DeliverySettings.In("content")));
            Print(problems);
        }
        if (isTimed) Timetable.Print(Console.Out);
        if (builder.Done.Count > 0 && Typefaces.Chosen != Typefaces.Designed)
            Console.WriteLine($"The font {Typefaces.Designed} isn't installed, so all letters were drawn with {Typefaces.Chosen}. Install it and build again.");
        if (builder.Done.Count > 0)
            Console.WriteLine($"Content: {builder.Done.Count} {(builder.Done.Count == 1 ? "part" : "parts")} built in {watch.Elapsed.TotalSeconds:0.0} s.");
        return problems.Count == 0 ? 0 : 1;
    }
    // Reports mistakes in the text files that describe the idols and their pictures, and files that can't be read or written.
    catch (Exception exception) when (exception.GetBaseException() is FormatException or IOException or UnauthorizedAccessException)
    {
        Console.Error.WriteLine(exception.GetBaseException().Message);
        return 1;
    }
}

// Copies the content to the folder of a published program, which finds it there.
static int Publish(string folder)
{
    if (Build(Path.Combine("artifacts", "content"), "artifacts") is not 0 and var failure) return failure;
    foreach (var name in new[] { Path.Combine("content", "Server"), Delivery.BuiltInFolder, Delivery.HostedFolder })
    {
        var (source, target) = (Path.Combine("artifacts", name), Path.Combine(folder, name));
        if (Directory.Exists(target)) Directory.Delete(target, recursive: true);
        foreach (var file in Directory.EnumerateFiles(source, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(target, Path.GetRelativePath(source, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
    Formats.MarkPublished(SourceFile.In("content"));
    return 0;
}

static int Print(IReadOnlyList<Problem> problems)
{
    foreach (var problem in problems) Console.Error.WriteLine(problem);
    return 1;
}

static int Explain(TextWriter output, int code, string reason = "")
{
    output.WriteLine(reason + """
        Run this program from the project's folder, with one of these commands:
          build                   builds all content that has changed, including the files for the content server
          build --timing          does the same, and prints how long each part took
          build OUTPUT            builds only the client's own assets, into the folder OUTPUT
          publish FOLDER          builds all content and copies it to the folder of a published game; 'dotnet publish src/Desktop' does this
          sheets FOLDER [NAME…]   draws overviews of the game's pictures into FOLDER: all of them, only those whose names begin with NAME,
                                  or the pictures whose paths contain NAME
          listen FOLDER [NAME…]   saves sounds as WAV files in FOLDER, measures them and draws them: all songs, effects and spoken lines,
                                  or only those whose names begin with NAME
        """);
    return code;
}
