using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Brings everything that a script needs into memory, so that it never waits while it plays.</summary>
public sealed partial class ScenarioPlayer
{
    /// <summary>The sheets that came with the present story, and go with it.</summary>
    private readonly HashSet<string> loadedCueSheet = [];

    public IEnumerator Load(ScenarioPlayStruct scenarioPlayStruct)
    {
        yield return RunAll(managers.Select(static manager => manager.Load()));

        var (packages, packs) = (new List<string>(), new List<string>());
        ScenarioHelper.GetUseScenarioAssetNames(scenarioPlayStruct, packages, packs);
        // How mouths move is only begun here: each line waits for its own, and not for long.
        foreach (var name in packages.Where(SoundHelper.IsLipSync)) StartStep(AssetBundleService.Instance.LoadAssetBundle(name));
        packages.RemoveAll(SoundHelper.IsLipSync);
        yield return RunAll([.. packages.Select(static name => AssetBundleService.Instance.LoadAssetBundle(name)), .. packs.SelectMany(LoadPack)]);
        // What is missing costs the story only itself. Without a connection there would be nothing to see, and the player can mend that.
        if (packages.Select(static name => AssetBundleService.Instance.GetProblem(name)).FirstOrDefault(static problem => problem.Length > 0) is { } problem)
            Game.Log.Error(problem);

        yield return RunAll(scenarioPlayStruct.CommandList.ListData.Select(command =>
            commandActions.GetValueOrDefault(command.CommandName).LoadCallback is { } load ? Forgive(command, load) : null).OfType<IEnumerator>());
    }

    /// <summary>A command that can't be read is told and left out, here as when it is played.</summary>
    private static IEnumerator Forgive(ScenarioPlayCommandStruct command, CommandLoadResourceCallback load)
    {
        IEnumerator? loading = null;
        while (true)
        {
            try
            {
                loading ??= load(command.Parameters);
                if (!loading.MoveNext()) yield break;
            }
            catch (ArgumentException exception)
            {
                Game.Log.Warning($"{command.CommandName} can't be prepared: {exception.Message}");
                yield break;
            }
            yield return loading.Current;
        }
    }

    /// <summary>Side by side, until the last one has ended.</summary>
    private IEnumerator RunAll(IEnumerable<IEnumerator> loads)
    {
        Step[] running = [.. loads.Select(load => StartStep(load))];
        foreach (var step in running) yield return step;
    }

    private IEnumerable<IEnumerator> LoadPack(string name)
    {
        var manifest = BindoraHelper.GetManifest(BindoraService.Instance.VerdoIndex, name)!;
        if (manifest.CueSheetNames is not { Length: > 0 } sheets) return [BindoraService.Instance.LoadVerdo(name, downloadOnly: false, isOptional: true)];
        foreach (var sheet in sheets)
        {
            if (SoundUlvoService.Instance.GetCueSheet(sheet) is not null) continue;
            loadedCueSheet.Add(sheet);
            BgmService.Instance.Held.Add(Path.ChangeExtension(sheet, null));
        }
        return sheets.Select(sheet => SoundHelper.LoadOptionalCueSheet(sheet, manifest.FilePaths.Contains(Path.ChangeExtension(sheet, ".awb"))));
    }

    /// <summary>The music that plays now goes when the next one has taken its place.</summary>
    private void RemoveLoadedSheets()
    {
        var bgm = BgmService.Instance;
        foreach (var sheet in loadedCueSheet)
        {
            var path = Path.ChangeExtension(sheet, null);
            bgm.Held.Remove(path);
            if (bgm.WantedPathName != path) bgm.UnloadCue(path);
        }
        loadedCueSheet.Clear();
    }
}
