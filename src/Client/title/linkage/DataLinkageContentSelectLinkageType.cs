namespace Tivane;

/// <summary>Does the account leave this device, or come to it?</summary>
public sealed class DataLinkageContentSelectLinkageType : DataLinkageContentBase
{
    private void OnClickReadButton() => Choose(manager.OnSelectReader);

    private void OnClickGenerateButton() => Choose(manager.OnSelectQR);

    private void Choose(Action road)
    {
        // The next step is on its way already.
        if (IsFinished) return;
        IsFinished = true;
        road();
        manager.OnNext();
    }
}
