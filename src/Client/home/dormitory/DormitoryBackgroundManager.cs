using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the picture of the dormitory's garden that fits the current time of day.</summary>
public sealed class DormitoryBackgroundManager : Component
{
    [FromScene] private ImageSelector backgroudImage = null!;
    [FromScene] private string morning = "morning", afternoon = "afternoon", night = "night";
    private readonly TimeSpan afternoonTime = new(12, 0, 0), nightTime = new(18, 0, 0);

    public void SetCurrentTimeBackground()
    {
        var now = TimeHelper.ToDateTime(TimeService.Instance.RealTime).TimeOfDay;
        backgroudImage.SelectedKey = now < afternoonTime ? morning : now < nightTime ? afternoon : night;
    }
}
