namespace Tivane;

/// <summary>A present that the player has taken.</summary>
public sealed class PresentBoxHistoryIcon : PresentObject
{
    [FromScene] private StandardText receivedDate = null!;

    public void SetUp(UserPresentHistoryStruct history)
    {
        Show(history.PresentGoods, history.Description);
        ShowDate(receivedDate, history.Date, WriteDay);
    }
}
