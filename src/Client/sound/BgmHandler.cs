using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Gives a screen its music.</summary>
public sealed class BgmHandler : Component, IViewDidLoadHandler, IViewWillRemoveHandler
{
    /// <summary>The cue path; empty for a screen that wants silence.</summary>
    [FromScene] private string bgmCueName = "";

    /// <summary>The music of the screen below comes back with it.</summary>
    [FromScene] private bool removeRevert;

    private string prevCueName = "";

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        if (removeRevert) prevCueName = BgmService.Instance.WantedPathName;
        PlayBgm(bgmCueName);
        yield break;
    }

    public IEnumerator OnViewWillRemove(ViewRemoveContext viewRemoveEvent)
    {
        if (removeRevert) PlayBgm(prevCueName);
        yield break;
    }

    /// <summary>Plays music, unless it plays already.</summary>
    public void PlayBgm(string cueName)
    {
        var bgm = BgmService.Instance;
        if (cueName.Length == 0) bgm.Stop(SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
        else if (!bgm.Keep(cueName)) bgm.Play(cueName, true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
    }
}
