namespace Tivane;

/// <summary>A row in the present box: a present that the player can take.</summary>
public sealed class PresentIcon : PresentObject
{
    [FromScene] private StandardText obtainDate = null!, expireDate = null!;
    [FromScene] private StandardButton receiveButton = null!;
    private Action<PresentIcon> onReceive = static _ => { };

    public UserPresentStruct Present { get; private set; } = new();

    public bool IsCard => Present.PresentGoods.Type == PresentType.Card;

    public void SetUp(UserPresentStruct present, Action<PresentIcon> onReceive)
    {
        (Present, this.onReceive) = (present, onReceive);
        Show(present.PresentGoods, present.Description);
        ShowDate(obtainDate, present.Date, TimeHelper.GetDateString);
        ShowDate(expireDate, present.ExpireDate, TimeHelper.GetDateTimeString);
    }

    /// <summary>
    /// Disables the button after it was tapped. If the present had to stay in the box, it can be requested again once the list is reloaded.
    /// </summary>
    public void DisableReceiving() => receiveButton.Interactable = false;

    private void OnClickReceiveButton() => onReceive(this);
}
