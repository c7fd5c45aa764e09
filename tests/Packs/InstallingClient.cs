using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Tests.Packs;

/// <summary>
/// A client in a process of its own, which downloads and opens all packs and packages of a server. Tests can kill it while it does so.
/// </summary>
public static class InstallingClient
{
    public const string Argument = "--installing-client";

    public const string Version = "1.0";

    public static Process Start(string url, string profile) =>
        Process.Start(new ProcessStartInfo("dotnet",
            [typeof(InstallingClient).Assembly.Location, Argument, url, profile]) { RedirectStandardOutput = true, RedirectStandardError = true })!;

    /// <returns>The exit code: 0 if all packs and packages have been downloaded and opened.</returns>
    internal static int Run(string url, string profile)
    {
        using var loop = new GameLoop(new() { ProfileFolder = profile });
        var services = new SceneObject("Services", loop.Scenes.Create("Services"));
        services.Add<TimeService>();
        services.Add<HttpService>();
        var (packs, packages) = (services.Add<BindoraService>(), services.Add<AssetBundleService>());
        packs.BaseAssetUrlDelegate = () => url + "/Pack/Android";
        packages.BaseAssetUrlDelegate = () => url + "/AssetBundle/Android";
        loop.RunFrame();
        RunUntilEnded(packs.StartStep(packs.LoadVerdoIndex("index", Version)), packages.StartStep(packages.LoadAssetIndex("index", Version)));
        var (manifests, others) = (packs.VerdoIndex.List, packages.AssetIndex.List);
        RunUntilEnded(
        [
            .. manifests.Select(manifest => packs.StartStep(packs.LoadVerdo(manifest.Name, downloadOnly: false))),
            .. others.Select(manifest => packages.StartStep(packages.LoadAssetBundle(manifest.Name))),
        ]);
        var areAllThere = packs.LoadedVerdoNames().Length == manifests.Length
            && Array.TrueForAll(others, manifest => packages.GetLoader(manifest.Name) is { IsLoaded: true });
        return manifests.Length > 0 && others.Length > 0 && areAllThere ? 0 : 1;

        void RunUntilEnded(params Step[] steps)
        {
            while (!Array.TrueForAll(steps, static step => step.HasEnded))
            {
                Thread.Sleep(1);
                loop.RunFrame();
            }
        }
    }
}
