/*
 * Compares the packages in the program's dependency file with the licence list, in both
 * directions, so a row for a package no longer shipped fails too.
 */
using System.Text.Json;

namespace Tivane.Tests.Content;

public sealed class LicenceTests
{
    /// <summary>A new package needs a row in licences/list.txt, and a file with the text of its licence if that is a new one.</summary>
    [Fact]
    public void Each_package_shipped_with_the_program_is_listed_with_the_text_of_its_licence()
    {
        var folder = AppContext.BaseDirectory;
        using var program = JsonDocument.Parse(File.ReadAllText(Path.Combine(folder, "Tivane.deps.json")));
        // A library is named like 'Package/1.0', so the part before the slash is the package.
        var packages = program.RootElement.GetProperty("libraries").EnumerateObject()
            .Where(static library => library.Value.GetProperty("type").GetString() == "package").Select(static library => library.Name.Split('/')[0]);
        // The first line that is neither empty nor a comment is the header, which Skip drops.
        var list = File.ReadLines(Path.Combine(folder, "licences/list.txt")).Where(static line => line.Length > 0 && line[0] != '#').Skip(1)
            .Select(static line => line.Split('|', StringSplitOptions.TrimEntries)).ToList();
        // One row can cover several packages, and a package may occur in several rows.
        Assert.Equal(packages.Order(StringComparer.Ordinal),
            list.SelectMany(static row => row[3].Split(", ", StringSplitOptions.RemoveEmptyEntries)).Distinct().Order(StringComparer.Ordinal));
        Assert.All(list,
            row => Assert.True(new FileInfo(Path.Combine(folder, "licences", row[2])) is { Exists: true, Length: > 100 }, $"{row[0]} has no licence text."));
    }
}
