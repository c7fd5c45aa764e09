namespace Tivane;

/// <summary>A present that can be taken.</summary>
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
        ShowDate(obtainDate, present.Date, WriteDay);
        ShowDate(expireDate, present.ExpireDate, TimeHelper.GetDateTimeString);
    }

    /// <summary>It has been asked for once. What had to stay can be asked for again when the page is opened anew.</summary>
    public void LetGo() => receiveButton.Interactable = false;

    private void OnClickReceiveButton() => onReceive(this);
}
