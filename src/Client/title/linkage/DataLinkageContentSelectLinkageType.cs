namespace Tivane;

/// <summary>Asks whether to transfer the account from this device to another one, or the other way round.</summary>
public sealed class DataLinkageContentSelectLinkageType : DataLinkageContentBase
{
    private void OnClickReadButton() => Choose(manager.OnSelectReader);

    private void OnClickGenerateButton() => Choose(manager.OnSelectQR);

    private void Choose(Action onChosen)
    {
        // The player has already chosen, and the next step is about to open.
        if (IsFinished) return;
        IsFinished = true;
        onChosen();
        manager.OnNext();
    }
}
