using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>For what lies over the places of the idols' day off: looked at alone, it lies over the first of them.</summary>
public abstract class TripContext : TivaneViewContext
{
    public override IEnumerator FillSample()
    {
        if (ViewService.Instance.Top is null or SplashView) yield return ViewService.Instance.ChangeView(nameof(GreenRoomView), new GreenRoomView.Context());
    }
}
