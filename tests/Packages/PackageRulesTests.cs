/*
 * Checks which package folder an asset path leads to: "each" makes a package per direct subfolder,
 * "together" one for the whole tree, and "single" one per file, named without its extension.
 */
using Tivane.ContentBuilder;

namespace Tivane.Tests.Packages;

public sealed class PackageRulesTests
{
    /// <summary>
    /// "Dresses" starts with "Dress" but is a different folder, so no rule applies and its own
    /// folder becomes the package.
    /// </summary>
    [Theory]
    [InlineData("Dress/all.png", "Dress")]
    [InlineData("Dress/101/red.png", "Dress/101")]
    [InlineData("Dress/101/Motion/Home/wave.anim", "Dress/101")]
    [InlineData("Dresses/101/Motion/wave.anim", "Dresses/101/Motion")]
    [InlineData("Stage/Light/Blue/lamp.png", "Stage")]
    [InlineData("Poster/Large/7.png", "Poster/Large/7")]
    public void An_asset_is_packed_with_the_folder_that_the_rules_name_or_alone(string path, string package)
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, "each Dress\ntogether Stage\nsingle Poster");
        var rules = PackageRules.Read(file);
        File.Delete(file);
        Assert.Empty(rules.Problems);
        Assert.Equal(package, rules.PlaceOf(path));
    }
}
