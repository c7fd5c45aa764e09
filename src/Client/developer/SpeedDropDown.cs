using System.Globalization;

namespace Tivane;

/// <summary>Drop-down that selects how many seconds a note takes to reach its target.</summary>
public sealed class SpeedDropDown : DebugPicker
{
    /// <summary>Returns the selected number of seconds, or 0 if there is no drop-down.</summary>
    public float GetPlaySpeed() => float.TryParse(Shown, NumberStyles.Float, CultureInfo.InvariantCulture, out var speed) ? speed : 0;

    public void SetSpeedLabel(float speed) => Shown = speed.ToString(CultureInfo.InvariantCulture);

    protected override void OnStart()
    {
        Add("2.5");
        dropDown?.SetQuietly(dropDown.Options.Count - 1);
    }
}
