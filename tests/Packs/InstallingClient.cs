using System.Diagnostics;
using QIR.CORVANTE;

namespace Tivane.Tests.Packs;

/// <summary>A client in a process of its own, which fetches all packs that a server has and opens them.</summary>
public static class InstallingClient
{
    public const string Version = "1.0";

    public static Process Start(string url, string profile) =>
        Process.Start(new ProcessStartInfo("dotnet", [typeof(InstallingClient).Assembly.Location, url, profile]) { RedirectStandardOutput = true, RedirectStandardError = true })!;

    /// <summary>0 when all of them are there.</summary>
    internal static int Run(string url, string profile)
    {
        using var loop = new GameLoop(new() { ProfileFolder = profile });
        var services = new SceneObject("Services", loop.Scenes.Create("Services"));
        services.Add<TimeService>();
        services.Add<HttpService>();
        var packs = services.Add<BindoraService>();
        packs.BaseAssetUrlDelegate = () => url;
        loop.RunFrame();
        RunUntilEnded(packs.StartStep(packs.LoadVerdoIndex("index", Version)));
        RunUntilEnded([.. packs.VerdoIndex.List.Select(manifest => packs.StartStep(packs.LoadVerdo(manifest.Name, downloadOnly: false)))]);
        return packs.VerdoIndex.List.Length > 0 && packs.LoadedVerdoNames().Length == packs.VerdoIndex.List.Length ? 0 : 1;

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
