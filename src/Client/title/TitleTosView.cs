using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up that asks a new player to accept the terms of service.</summary>
public sealed class TitleTosView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private SceneObject checkIcon = null!;

    /// <summary>Enabled only while the player has ticked the checkbox.</summary>
    [FromScene] private StandardButton acceptButton = null!;

    /// <summary>Path of the page with the terms, relative to the address of the information site.</summary>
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
        /// <summary>Called with true if the player accepts the terms, otherwise with false.</summary>
        public Action<bool>? OnSelected;
    }
}
