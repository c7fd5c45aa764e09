using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks the player whether all downloaded files should be deleted, and deletes them.</summary>
public sealed class CacheClearConfirmationPopupView : FramedPopupView, IViewDidAddHandler
{
    /// <summary>The text which says that the game will return to the title screen.</summary>
    [FromScene] private SceneObject titleBackText = null!;

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        titleBackText.Active = viewLoadEvent.GetContext<Context>() is { IsTitle: false };
        yield break;
    }

    private void OnDecide() => StartStep(Decide());

    private IEnumerator Decide()
    {
        using var input = InputService.Instance.ScopeLock();
        var clearing = Game.Jobs.Run(CacheClearHelper.CacheClear);
        yield return clearing;
        if (clearing.Error is null && clearing.Result is { Count: 0 }) Close(OpenResultPopupView);
        else ErrorService.Instance.Error(ErrorId.ClientError, clearing.Error?.Message ?? string.Join('\n', clearing.Result!));
    }

    private static void OpenResultPopupView() => ViewService.Instance.AddView(new CommonConfirmView.CustomConfirmContext
    {
        TitleTextId = "Embed.Title001",
        BodyTextContexts = [new() { TextId = "Embed.Title009", Font = FontColor.DarkGray }],
        ButtonContexts = [new() { Color = CommonConfirmView.ButtonColor.Yellow, TextId = "Embed.Title010", OnClick = OnDecideTransition }],
        isDisplayBackground = true,
    });

    /// <summary>
    /// Restarts the game. Until then it uses packages and packs whose files are gone, and doesn't download them again because they are loaded.
    /// </summary>
    private static void OnDecideTransition() => Bootstrap.Instance.GetKernel<BootstrapKernel>()!.ReloadBootstrap();

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Whether the pop-up was opened on the title screen. On other screens it says that the game will return to the title.</summary>
        public bool IsTitle = true;
    }
}
