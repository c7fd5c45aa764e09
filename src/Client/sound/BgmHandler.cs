using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Starts the background music of a view when the view opens.</summary>
public sealed class BgmHandler : Component, IViewDidLoadHandler, IViewWillRemoveHandler
{
    /// <summary>Path of the cue, such as "Bgm/651000011". Empty: the music stops when the view opens.</summary>
    [FromScene] private string bgmCueName = "";

    /// <summary>Whether the previous music is played again when the view closes.</summary>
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

    /// <summary>Starts music, or lets it continue if it is already playing. An empty name stops the music.</summary>
    public void PlayBgm(string cueName)
    {
        var bgm = BgmService.Instance;
        if (cueName.Length == 0) bgm.Stop(SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
        else if (!bgm.Keep(cueName)) bgm.Play(cueName, true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
    }
}
