using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks whether everything that was downloaded is to be removed.</summary>
public sealed class CacheClearConfirmationPopupView : FramedPopupView, IViewDidAddHandler
{
    /// <summary>Says that the game goes back to the title.</summary>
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

    private void OnDecideTransition() => Close(() =>
    {
        CloseGlobalMenu();
        context.OnDecide?.Invoke();
    });

    /// <summary>It is built anew after the next login.</summary>
    private static void CloseGlobalMenu()
    {
        if (GlobalMenuService.Instance is { Header: not null, Footer: not null } menu) menu.DestroyGlobalMenu();
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Called when the player has read that all is gone.</summary>
        public Action? OnDecide;

        /// <summary>It was opened on the title, and closes there.</summary>
        public bool IsTitle = true;
    }
}
