using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>An image in the scene of a view that is hidden as soon as the change to this view has ended.</summary>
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
