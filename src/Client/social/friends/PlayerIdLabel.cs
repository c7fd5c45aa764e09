using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the player's own id, with a button that copies it.</summary>
public sealed class PlayerIdLabel : Component
{
    [FromScene] private StandardText idText = null!;

    /// <summary>Title and text of the message that the id has been copied.</summary>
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
