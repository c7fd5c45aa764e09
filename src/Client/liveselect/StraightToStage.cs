/*
 * Asks the server to start a live with deck 1, no items, no auto play and no boost, then changes
 * to LiveView once the download check lets it go on. The coroutine runs on APIService, so callers
 * need no component of their own.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Begins a song with the first deck and nobody's help, as long as no screen asks for them.</summary>
internal static class StraightToStage
{
    private const int DeckIndex = 1, MusicFadeMilliSec = 500;

    public static void Begin(PlaymusicStruct playmusic) => APIService.Instance.StartStep(StartLive(playmusic));

    private static IEnumerator StartLive(PlaymusicStruct playmusic)
    {
        // Blocks input until the coroutine ends, also if it ends early.
        using var input = InputService.Instance.ScopeLock();
        LiveStartStruct? start = null;
        yield return APIService.Instance.SendAsync("live/livestartstructnew", new LiveStartStruct(playmusic.PlaymusicId, new(DeckIndex), new(), isAuto: false, LiveBoostType.None), reply => start = reply);
        LiveHelper.LiveConfirmIfAssetDownload(start!, () =>
        {
            BgmService.Instance.Stop(MusicFadeMilliSec);
            ViewService.Instance.ChangeView(new LiveView.Context { LiveStartStruct = start });
        }, static () => { });
    }
}
