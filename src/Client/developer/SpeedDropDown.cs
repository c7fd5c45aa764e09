using System.Globalization;

namespace Tivane;

/// <summary>Chooses how many seconds notes are on their way.</summary>
public sealed class SpeedDropDown : DebugPicker
{
    /// <summary>0 where nothing is shown.</summary>
    public float GetPlaySpeed() => float.TryParse(Shown, NumberStyles.Float, CultureInfo.InvariantCulture, out var speed) ? speed : 0;

    public void SetSpeedLabel(float speed) => Shown = speed.ToString(CultureInfo.InvariantCulture);

    protected override void OnStart()
    {
        Add("2.5");
        dropDown?.SetQuietly(dropDown.Options.Count - 1);
    }
}
