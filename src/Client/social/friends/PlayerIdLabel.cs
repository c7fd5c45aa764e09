using QIR.CORVANTE;

namespace Tivane;

/// <summary>The player's own id, with a button that copies it for others.</summary>
public sealed class PlayerIdLabel : Component
{
    [FromScene] private StandardText idText = null!;

    /// <summary>What is said when it has been copied.</summary>
    [FromScene] private string titleTextId = "", bodyTextId = "";
    private string id = "";

    public void Show(string playerId)
    {
        id = playerId;
        idText.SetTextParams(playerId);
    }

    private void OnClickCopyButton()
    {
        Game.Input.Clipboard.Text = id;
        ViewService.Instance.AddView(new CommonConfirmView.YesContext { TitleTextId = titleTextId, BodyTextId = bodyTextId, isDisplayBackground = true });
    }
}
