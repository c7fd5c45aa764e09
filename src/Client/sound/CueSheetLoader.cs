using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Loads the cue sheets that a screen needs, and removes them again.</summary>
public sealed class CueSheetLoader : Component, IViewDidLoadHandler
{
    [FromScene] private CueSheetInfo[] cueSheetInfos = [];

    /// <summary>With the view, which opens once they are there.</summary>
    [FromScene] private bool isLoadOnViewDidLoad;
    [FromScene] private bool isRemoveOnDestroy;

    public CueSheetInfo[] CueSheetInfos
    {
        get => cueSheetInfos;
        set => cueSheetInfos = value;
    }

    /// <summary>All side by side: one after the other, each would cost some frames.</summary>
    public IEnumerator Load()
    {
        var loads = Array.ConvertAll(cueSheetInfos, info => StartStep(info.CueName.Contains("voice", StringComparison.OrdinalIgnoreCase)
            ? SoundHelper.LoadCueSheetAndLipSync(info.CueName, info.UseAwb, info.Embed, isOptional: true)
            : SoundUlvoService.Instance.LoadCueSheet(info.CueName, info.UseAwb, info.Embed)));
        foreach (var load in loads) yield return load;
    }

    /// <summary>Loads the sheet of a cue that only the server names, unless it is there already. It is removed with the others.</summary>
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
        /// <summary>The sheet's path, such as "Se/Se.acb".</summary>
        [FromScene] public string CueName = "";

        /// <summary>Its long sounds lie in a file of their own beside it.</summary>
        [FromScene] public bool UseAwb;

        /// <summary>It is built in.</summary>
        [FromScene] public bool Embed;
    }
}
