namespace Tivane;

/// <summary>An account in short.</summary>
public sealed class DataLinkageAccountPanel : Component
{
    [FromScene] private SceneObject Root = null!;

    /// <summary>On what kind of device it is.</summary>
    [FromScene] private StandardText Label = null!;

    [FromScene] private StandardText UserName = null!, UserId = null!, Rank = null!, CardQuantity = null!, StarQuantity = null!;

    /// <summary>Without an id there is no account, and nothing to be seen.</summary>
    /// <param name="platform">As codes have it.</param>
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
