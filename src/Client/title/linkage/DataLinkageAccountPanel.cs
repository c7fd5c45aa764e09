namespace Tivane;

/// <summary>Shows a summary of a player's account: name, id, rank, cards and stars.</summary>
public sealed class DataLinkageAccountPanel : Component
{
    [FromScene] private SceneObject Root = null!;

    /// <summary>Tells on what kind of device the account is used.</summary>
    [FromScene] private StandardText Label = null!;

    [FromScene] private StandardText UserName = null!, UserId = null!, Rank = null!, CardQuantity = null!, StarQuantity = null!;

    /// <summary>Shows an account, or hides the panel if the account has no id.</summary>
    /// <param name="platform">"PC" as in the transfer code. Any other text stands for a smartphone.</param>
    public void Show(DataLinkageUserStruct account, string platform)
    {
        Root.Active = account.UserId.Length > 0;
        Label.SetTextId(platform == "PC" ? "Embed.Linkage017" : "Embed.Linkage018");
        UserName.SetTextParams(account.Nickname);
        UserId.SetTextParams(account.UserId);
        Rank.SetTextParams(account.Rank);
        CardQuantity.SetTextParams(account.CardQuantity, account.CardCapacity);
        StarQuantity.SetTextParams(account.PaidStarQuantity, account.TotalStarQuantity);
    }
}
