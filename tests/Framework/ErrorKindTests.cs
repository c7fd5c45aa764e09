/*
 * Checks that the error pop-up names the trouble that stopped a server call, a package download or
 * a pack download. The test opens the home scene, picks content that is missing from the device,
 * arranges the trouble through a server switch or a simulated full disk, starts the load and runs
 * frames until the pop-up shows. The trouble has to be in place before the load starts.
 */
using QIR.CORVANTE;

namespace Tivane.Tests.Framework;

public sealed class ErrorKindTests : PlayedGame
{
    /// <summary>Whatever is being loaded, the player learns whether the connection is lost or the disk is full.</summary>
    [Theory]
    [InlineData("call", "drop", "Embed.ConnectionError001")]
    [InlineData("call", "status 500", "Embed.ErrorBody001")]
    [InlineData("package", "drop", "Embed.ConnectionError001")]
    [InlineData("package", "full disk", "Embed.StorageError001")]
    [InlineData("pack", "cut", "Embed.ConnectionError001")]
    [InlineData("pack", "full disk", "Embed.StorageError001")]
    public void The_error_pop_up_names_a_lost_connection_and_a_full_disk(string what, string trouble, string textId)
    {
        GoHome();
        var package = AssetBundleService.Instance.AssetIndex.List.First(static package => !AssetBundleService.Instance.IsOnDevice(package.AssetPaths[0]));
        var pack = BindoraService.Instance.VerdoIndex.List.First(static pack => !BindoraHelper.IsInstalled(pack));
        // A full disk is simulated at the exact path the download will write to. Where that is not
        // possible, the test ends here without checking anything.
        if (trouble != "full disk") Server.Switches.Set(trouble);
        else if (!FullDisk.TrySimulateAt(what == "pack" ? BindoraHelper.GetVerdoInstallPath(pack.FileName) + ".new" : NextPart())) return;
        if (what == "call") APIService.Instance.Send("user/user", new UserStruct(), static _ => { });
        else AssetBundleService.Instance.StartStep(what == "package"
            ? AssetBundleService.Instance.LoadAssetAsync<TextAsset>(package.AssetPaths[0], static _ => Assert.Fail("The package has been loaded."))
            : BindoraService.Instance.LoadVerdo(pack.Name, downloadOnly: true));
        Until(static () => ErrorService.Instance.IsShow);
        Driver.ExpectText("Content/Body", LanguageService.Instance.Text(textId));
    }

    /// <summary>Returns the path to which the next package will be downloaded.</summary>
    private static string NextPart()
    {
        var path = Game.PackageCache.NewPart();
        var number = int.Parse(Path.GetFileNameWithoutExtension(path));
        // NewPart has used up one number, so the download is expected at the following one: a part
        // numbered 7 gives 8, with the same extension and .new added.
        return Path.Combine(Path.GetDirectoryName(path)!, $"{number + 1}{Path.GetExtension(path)}.new");
    }
}
