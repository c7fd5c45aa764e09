using QIR.CORVANTE;

namespace Tivane;

/// <summary>The data shared by all steps of an account transfer. It exists as long as the transfer view is open.</summary>
public sealed class DataLinkageManager
{
    /// <summary>The kind of device that has shown the QR code: "PC" or "SP" (smartphone).</summary>
    public string SourcePlatform { get; set; } = "";

    /// <summary>The kind of device on which the selected account is used: "PC" or "SP" (smartphone).</summary>
    public string SelectedPlatform { get; set; } = "";

    // The transfer code, which is valid together with the password.
    public string LinkageId { get; set; } = "";

    public string Token { get; set; } = "";

    public string Password { get; set; } = "";

    /// <summary>The account that this device uses now.</summary>
    public DataLinkageUserStruct Current { get; set; } = new();

    /// <summary>The account for which the transfer code was created.</summary>
    public DataLinkageUserStruct Source { get; set; } = new();

    public DataLinkageUserStruct? SelectedUserStruct { get; set; }

    public Action OnNext { get; set; } = static () => { };

    public Action OnCancel { get; set; } = static () => { };

    /// <summary>Called when the player chooses to show a QR code on this device.</summary>
    public Action OnSelectQR { get; set; } = static () => { };

    /// <summary>Called when the player chooses to read a QR code with this device.</summary>
    public Action OnSelectReader { get; set; } = static () => { };

    /// <summary>Shows a message that explains why the transfer can't continue.</summary>
    /// <param name="onRemoved">Called when the player has closed the message.</param>
    public static void ShowMessage(string bodyTextId, Action onRemoved) => ViewService.Instance.AddView(new CommonConfirmView.CloseContext
    {
        TitleTextId = "Embed.Linkage037",
        BodyTextId = bodyTextId,
        isDisplayBackground = true,
        OnRemoved = onRemoved,
    });
}
