using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Asks a new player to accept the terms of service.</summary>
public sealed class TitleTosView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private SceneObject checkIcon = null!;

    /// <summary>Can be used while the box is ticked.</summary>
    [FromScene] private StandardButton acceptButton = null!;

    /// <summary>The page's path below the information address.</summary>
    [FromScene] private string tosUrl = "";

    private bool isAccept;
    private Context? context;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>();
        Show();
        yield break;
    }

    private void OnClickAccept()
    {
        isAccept = !isAccept;
        Show();
    }

    private void OnClickTosButton() => InformationPage.Ask("Embed.Title011", UrlHelper.JoinPlatformSuffixUrl(InformationPage.AddressOf(tosUrl)));

    private void OnClickAgreeButton() => Answer(true);

    private void OnClickDisagreeButton() => Answer(false);

    private void Show()
    {
        checkIcon.Active = isAccept;
        acceptButton.Interactable = isAccept;
    }

    private void Answer(bool isAgreed)
    {
        context?.OnSelected?.Invoke(isAgreed);
        Close();
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Hears whether the player agrees.</summary>
        public Action<bool>? OnSelected;
    }
}
