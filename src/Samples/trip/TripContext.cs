using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Base class for the contexts of the pop-ups in the sample about the idols' day off. If a developer opens such a pop-up alone, the sample's first
/// screen opens below it.
/// </summary>
public abstract class TripContext : TivaneViewContext
{
    public override IEnumerator FillSample()
    {
        if (ViewService.Instance.Top is null or SplashView) yield return ViewService.Instance.ChangeView(nameof(GreenRoomView), new GreenRoomView.Context());
    }
}
