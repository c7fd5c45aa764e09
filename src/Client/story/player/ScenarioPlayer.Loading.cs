using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Loads everything that a script needs before it starts, so that the story never waits while it plays.</summary>
public sealed partial class ScenarioPlayer
{
    /// <summary>Cue sheets that were loaded for the current story. They are unloaded when it ends.</summary>
    private readonly HashSet<string> loadedCueSheet = [];

    public IEnumerator Load(ScenarioPlayStruct scenarioPlayStruct)
    {
        yield return RunAll(managers.Select(static manager => manager.Load()));

        var (packages, packs) = (new List<string>(), new List<string>());
        ScenarioHelper.GetUseScenarioAssetNames(scenarioPlayStruct, packages, packs);
        // Mouth movements are requested here, but not awaited: each spoken line waits for its own, with a time limit.
        foreach (var name in packages.Where(SoundHelper.IsLipSync)) StartStep(AssetBundleService.Instance.LoadAssetBundle(name));
        packages.RemoveAll(SoundHelper.IsLipSync);
        yield return RunAll([.. packages.Select(static name => AssetBundleService.Instance.LoadAssetBundle(name)), .. packs.SelectMany(LoadPack)]);
        // A package that the server lacks is simply missing in the story. An error is shown only for a problem that the player can solve, such as a
        // lost connection.
        foreach (var name in packages)
            if (AssetBundleService.Instance.ReportProblem(name)) break;

        yield return RunAll(scenarioPlayStruct.CommandList.ListData.Select(command =>
            commandActions.GetValueOrDefault(command.CommandName).LoadCallback is { } load ? LoadOrWarn(command, load) : null).OfType<IEnumerator>());
    }

    /// <summary>
    /// Loads what a command of the script needs. If its parameters can't be read, a warning is logged and nothing is loaded for it.
    /// </summary>
    private static IEnumerator LoadOrWarn(ScenarioPlayCommandStruct command, CommandLoadResourceCallback load)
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

    /// <summary>Runs all loads at the same time and waits until the last one has ended.</summary>
    private IEnumerator RunAll(IEnumerable<IEnumerator> loads)
    {
        Step[] running = [.. loads.Select(load => StartStep(load))];
        foreach (var step in running) yield return step;
    }

    /// <summary>
    /// Returns the steps that load a pack ("Verdo" in the code): one for each of its cue sheets. The sounds of a cue sheet may be in a separate
    /// stream file (.awb) of the pack.
    /// </summary>
    private IEnumerable<IEnumerator> LoadPack(string name)
    {
        var manifest = BindoraHelper.GetManifest(BindoraService.Instance.VerdoIndex, name)!;
        if (manifest.CueSheetNames is not { Length: > 0 } sheets) return [BindoraService.Instance.LoadVerdo(name, downloadOnly: false, isOptional: true)];
        foreach (var sheet in sheets)
        {
            if (SoundUlvoService.Instance.GetCueSheet(sheet) is not null) continue;
            loadedCueSheet.Add(sheet);
            // Keeps the sheet loaded when its music is replaced, because the story may play it again.
            BgmService.Instance.Held.Add(Path.ChangeExtension(sheet, null));
        }
        return sheets.Select(sheet => SoundHelper.LoadOptionalCueSheet(sheet, manifest.FilePaths.Contains(Path.ChangeExtension(sheet, ".awb"))));
    }

    /// <summary>Unloads the story's cue sheets. The music that is still playing stays loaded until other music replaces it.</summary>
    private void RemoveLoadedSheets()
    {
        var bgm = BgmService.Instance;
        foreach (var sheet in loadedCueSheet)
        {
            var path = Path.ChangeExtension(sheet, null);
            bgm.Held.Remove(path);
            if (bgm.WantedPathName != path || !(bgm.IsPlaying || bgm.IsStarting)) bgm.UnloadCue(path);
        }
        loadedCueSheet.Clear();
    }
}
