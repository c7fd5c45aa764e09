namespace Tivane;

/// <summary>Shows the chosen account once more.</summary>
public sealed class DataLinkageContentConfirmLinkageAccount : DataLinkageContentBase
{
    [FromScene] private DataLinkageAccountPanel account = null!;

    public override void Initialize(DataLinkageManager manager)
    {
        base.Initialize(manager);
        account.Show(manager.SelectedUserStruct!, manager.SelectedPlatform);
        IsFinished = true;
    }
}
