namespace Tivane;

/// <summary>A row in the history of the present box: a present that the player has already taken.</summary>
public sealed class PresentBoxHistoryIcon : PresentObject
{
    [FromScene] private StandardText receivedDate = null!;

    public void SetUp(UserPresentHistoryStruct history)
    {
        Show(history.PresentGoods, history.Description);
        ShowDate(receivedDate, history.Date, TimeHelper.GetDateString);
    }
}
