/*
 * Shows the title and jacket of the song given in the context, and hands the context's OnClose
 * callback to Close when the pop-up closes. The reward panel opens one such pop-up per unlocked
 * song.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up that shows a newly unlocked song.</summary>
public sealed class LiveResultMusicUnlockView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private Image jacketImage = null!;
    [FromScene] private StandardText musicNameText = null!;
    private Context context = new();

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        // Without a context the default one stays in place, so OnClose can still read its
        // callback, which is then null.
        context = viewLoadEvent.GetContext<Context>() ?? context;
        musicNameText.Text = context.UnLockMusicStruct.Title;
        yield return jacketImage.Load(PathHelper.JacketNamePath(context.UnLockMusicStruct.Icon));
    }

    protected override void OnClose() => Close(context.OnClose);

    public sealed class Context : TivaneViewContext
    {
        public Action? OnClose;
        public UnLockMusicStruct UnLockMusicStruct = new();

        public override IEnumerator FillSample() => APIHelper.SendOrFindCacheAsync("music/selectmusiclistnew", new SelectMusicList(),
            list => UnLockMusicStruct = new() { Icon = list.ListData[0].Icon, Title = list.ListData[0].Title });
    }
}
