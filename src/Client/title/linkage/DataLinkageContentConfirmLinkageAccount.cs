namespace Tivane;

/// <summary>Asks the player to confirm the selected account.</summary>
public sealed class DataLinkageContentConfirmLinkageAccount : DataLinkageContentBase
{
    [FromScene] private DataLinkageAccountPanel account = null!;

    /// <summary>
    /// Warns that the named account will be replaced on this device. It may get lost, as this device may be the only one with its login.
    /// </summary>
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
