using Tivane.ContentBuilder;

namespace Tivane.Tests.Packages;

public sealed class PackageRulesTests
{
    [Theory]
    [InlineData("Dress", "Dress")]
    [InlineData("Dress/101", "Dress/101")]
    [InlineData("Dress/101/Motion/Home", "Dress/101")]
    [InlineData("Dresses/101/Motion", "Dresses/101/Motion")]
    [InlineData("Stage/Light/Blue", "Stage")]
    public void A_folder_travels_with_the_one_that_the_rules_name(string folder, string package)
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, "each Dress\ntogether Stage");
        var rules = PackageRules.Read(file);
        File.Delete(file);
        Assert.Empty(rules.Problems);
        Assert.Equal(package, rules.FolderOf(folder));
    }
}
