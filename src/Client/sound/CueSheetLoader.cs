using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Loads the cue sheets that a view needs. Can also unload them when the view is closed.</summary>
public sealed class CueSheetLoader : Component, IViewDidLoadHandler
{
    [FromScene] private CueSheetInfo[] cueSheetInfos = [];

    /// <summary>Whether the sheets are loaded while the view is opening. The view is shown only after that.</summary>
    [FromScene] private bool isLoadOnViewDidLoad;
    [FromScene] private bool isRemoveOnDestroy;

    public CueSheetInfo[] CueSheetInfos
    {
        get => cueSheetInfos;
        set => cueSheetInfos = value;
    }

    /// <summary>Loads all sheets in parallel, because each one takes several frames.</summary>
    public IEnumerator Load()
    {
        // Only sheets of voices have mouth movements. The game can go on without voices, so a failure to load them isn't an error.
        var loads = Array.ConvertAll(cueSheetInfos, info => StartStep(info.CueName.Contains("voice", StringComparison.OrdinalIgnoreCase)
            ? SoundHelper.LoadCueSheetAndLipSync(info.CueName, info.UseAwb, info.Embed, isOptional: true)
            : SoundUlvoService.Instance.LoadCueSheet(info.CueName, info.UseAwb, info.Embed)));
        foreach (var load in loads) yield return load;
    }

    /// <summary>
    /// Loads the sheet of a cue whose name is known only at run time, for example from the server. <see cref="Remove"/> unloads it together with the
    /// others.
    /// </summary>
    public IEnumerator LoadCue(string cueName)
    {
        var sheet = BindoraHelper.GetCueSheetNameByCueName(BindoraService.Instance.VerdoIndex, cueName);
        if (sheet.Length == 0 || SoundUlvoService.Instance.IsLoadedCue(cueName)) yield break;
        cueSheetInfos = [.. cueSheetInfos, new() { CueName = sheet }];
        yield return Load();
    }

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        if (isLoadOnViewDidLoad) yield return Load();
    }

    public IEnumerator Remove()
    {
        foreach (var info in cueSheetInfos) yield return SoundHelper.RemoveCueSheetAndUnbindVerdo(info.CueName);
    }

    protected override void OnDestroy()
    {
        if (isRemoveOnDestroy && SoundUlvoService.IsValid) SoundUlvoService.Instance.StartStep(Remove());
    }

    public sealed class CueSheetInfo
    {
        /// <summary>Path of the cue sheet, such as "Se/Se.acb".</summary>
        [FromScene] public string CueName = "";

        /// <summary>Whether the sounds of the sheet are in a separate stream file (.awb).</summary>
        [FromScene] public bool UseAwb;

        /// <summary>Whether the sheet is installed with the game instead of being downloaded.</summary>
        [FromScene] public bool Embed;
    }
}
