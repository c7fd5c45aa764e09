/*
 * Counts frames while the configuration is a development one. OnStart begins the first period;
 * Update ends it at the first frame after half a second, writes the average rate and starts the
 * next.
 */
using System.Globalization;
using System.Text;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows the number of frames per second to developers.</summary>
public sealed class DevelopmentDebugService : Component, IUpdate
{
    private const double Period = 0.5;

    private readonly StringBuilder builder = new(256);

    [FromScene] private StandardText text = null!;
    private int frameCount;
    private double prevTime;

    public void Update()
    {
        if (!ConfigService.Instance.Config.IsDevelopment) return;
        frameCount++;
        var elapsed = Game.Time.RealNow - prevTime;
        if (elapsed < Period) return;
        text.Enabled = !DebugSwitches.IsOn(DebugSwitches.HideFrameRate);
        // Divides by the time that really passed, which is usually a little longer than Period: 31
        // frames in 0.51 s show 60.
        text.Text = builder.Clear().Append(CultureInfo.InvariantCulture, $"fps: {(int)(frameCount / elapsed)}").ToString();
        (frameCount, prevTime) = (0, Game.Time.RealNow);
    }

    protected override void OnStart()
    {
        text.Object.Active = ConfigService.Instance.Config.IsDevelopment;
        prevTime = Game.Time.RealNow;
    }
}
