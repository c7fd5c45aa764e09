using QIR.CORVANTE;

namespace Tivane;

/// <summary>What the steps of an account's move know together. It is forgotten with them.</summary>
public sealed class DataLinkageManager
{
    /// <summary>What kind of device has shown the code.</summary>
    public string SourcePlatform { get; set; } = "";

    /// <summary>That of the chosen account.</summary>
    public string SelectedPlatform { get; set; } = "";

    public string LinkageId { get; set; } = "";

    public string Token { get; set; } = "";

    public string Password { get; set; } = "";

    /// <summary>What this device plays with now.</summary>
    public DataLinkageUserStruct Current { get; set; } = new();

    /// <summary>What the code stands for.</summary>
    public DataLinkageUserStruct Source { get; set; } = new();

    public DataLinkageUserStruct? SelectedUserStruct { get; set; }

    public Action OnNext { get; set; } = static () => { };

    public Action OnCancel { get; set; } = static () => { };

    /// <summary>This device shows a code.</summary>
    public Action OnSelectQR { get; set; } = static () => { };

    /// <summary>This device reads one.</summary>
    public Action OnSelectReader { get; set; } = static () => { };

    /// <summary>What the server's refusal of a code means to the player.</summary>
    public static string RefusalOf(StatusCode status) => status == StatusCode.Delete ? "Embed.Linkage047" : "Embed.Linkage038";

    /// <summary>Why it goes no further here.</summary>
    /// <param name="onRemoved">What follows when the player has read it.</param>
    public static void Tell(string bodyTextId, Action onRemoved) => ViewService.Instance.AddView(new CommonConfirmView.CloseContext
    {
        TitleTextId = "Embed.Linkage037",
        BodyTextId = bodyTextId,
        isDisplayBackground = true,
        OnRemoved = onRemoved,
    });
}
