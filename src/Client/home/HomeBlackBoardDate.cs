using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows today's date on the blackboard of the home screen, with pictures of handwritten words and numbers.</summary>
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
