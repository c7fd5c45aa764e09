using System.Diagnostics;
using Gallery;
using Tivane.ContentBuilder;

return args switch
{
    ["build"] => Build(Path.Combine("artifacts", "content")),
    ["build", var output] => Build(output),
    ["sheets", var folder, .. var names] => Sheets.Draw(folder, names),
    ["classes", .. var part] => List(string.Concat(part)),
    _ => Explain(),
};

static int Build(string output)
{
    var watch = Stopwatch.StartNew();
    var builder = new Builder(output);
    try
    {
        var problems = Content.Build("content", builder);
        foreach (var problem in problems) Console.Error.WriteLine(problem);
        if (builder.Done.Count > 0) Console.WriteLine($"Content: {builder.Done.Count} parts made in {watch.Elapsed.TotalSeconds:0.0} s.");
        return problems.Count == 0 ? 0 : 1;
    }
    // The cast and its like are read before any picture can be listed; their messages name file and line.
    catch (Exception exception) when (exception.GetBaseException() is FormatException mistake)
    {
        Console.Error.WriteLine(mistake.Message);
        return 1;
    }
}

static int List(string part)
{
    foreach (var line in ClassList.Lines(part)) Console.WriteLine(line);
    return 0;
}

static int Explain()
{
    Console.Error.WriteLine("""
        Run it from the project's folder, with one of:
          build [OUTPUT]          brings the built content up to date (artifacts/content)
          sheets FOLDER [NAME…]   draws sheets that show the art, all or those whose names begin so
          classes [PART]          lists what scene files can name: components and their fields
        """);
    return 1;
}
