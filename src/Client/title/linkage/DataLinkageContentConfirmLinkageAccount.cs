namespace Tivane;

/// <summary>Shows the chosen account once more.</summary>
public sealed class DataLinkageContentConfirmLinkageAccount : DataLinkageContentBase
{
    [FromScene] private DataLinkageAccountPanel account = null!;

    /// <summary>Names the account that this device loses, which may be the only one to have it.</summary>
    [FromScene] private StandardText warning = null!;

    public override void Initialize(DataLinkageManager manager)
    {
        base.Initialize(manager);
        account.Show(manager.SelectedUserStruct!, manager.SelectedPlatform);
        warning.Object.Active = manager.Current.UserId.Length > 0 && manager.Current.UserId != manager.SelectedUserStruct!.UserId;
        warning.SetTextParams(manager.Current.Nickname);
        IsFinished = true;
    }
}
