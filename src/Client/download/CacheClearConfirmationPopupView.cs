using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks the player whether all downloaded files should be deleted, and deletes them.</summary>
public sealed class CacheClearConfirmationPopupView : FramedPopupView, IViewDidAddHandler
{
    /// <summary>The text which says that the game will return to the title screen.</summary>
    [FromScene] private SceneObject titleBackText = null!;
    private Context context = null!;

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? new();
        titleBackText.Active = !context.IsTitle;
        yield break;
    }

    private void OnDecide() => StartStep(Decide());

    private IEnumerator Decide()
    {
        using var input = InputService.Instance.ScopeLock();
        var clearing = Game.Jobs.Run(CacheClearHelper.CacheClear);
        yield return clearing;
        if (clearing.Error is null && clearing.Result is { Count: 0 }) OpenResultPopupView();
        else ErrorService.Instance.Error(ErrorId.ClientError, clearing.Error?.Message ?? string.Join('\n', clearing.Result!));
    }

    private void OpenResultPopupView() => ViewService.Instance.AddView(new CommonConfirmView.CustomConfirmContext
    {
        TitleTextId = "Embed.Title001",
        BodyTextContexts = [new() { TextId = "Embed.Title009", Font = FontColor.DarkGray }],
        ButtonContexts = [new() { Color = CommonConfirmView.ButtonColor.Yellow, TextId = "Embed.Title010", OnClick = OnDecideTransition }],
        isDisplayBackground = true,
    });

    private void OnDecideTransition() => Close(context.OnDecide);

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Called when the files have been deleted and the player has closed the message about it.</summary>
        public Action? OnDecide;

        /// <summary>Whether the pop-up was opened on the title screen. On other screens it says that the game will return to the title.</summary>
        public bool IsTitle = true;
    }
}
