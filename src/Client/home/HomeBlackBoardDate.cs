using QIR.CORVANTE;

namespace Tivane;

/// <summary>Today's date, as somebody has written it on the board.</summary>
public sealed class HomeBlackBoardDate : Component
{
    [FromScene] private ImageSelector monthImage = null!, dayImage = null!, weekImage = null!;

    protected override void OnCreate() => SetDate();

    private void SetDate()
    {
        var today = TimeHelper.ToDateTime(TimeService.Instance.RealTime);
        (monthImage.SelectedIndex, dayImage.SelectedIndex, weekImage.SelectedKey) = (today.Month - 1, today.Day - 1, $"{today.DayOfWeek}");
    }
}
