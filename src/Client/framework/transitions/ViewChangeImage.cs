using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A picture in a view's own scene that stays until the change that brings the view is over.</summary>
[Requires(typeof(RawImage))]
public sealed class ViewChangeImage : Component, IViewDidChangeHandler
{
    [ViewEventExecutionOrder(int.MaxValue)]
    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadEvent)
    {
        Get<RawImage>()!.Enabled = false;
        yield return null;
    }

    protected override void OnStart() => Get<RawImage>()!.SetNativeSize();
}
