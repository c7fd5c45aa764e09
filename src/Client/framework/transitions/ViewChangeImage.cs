using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>An image in a view's scene. It is hidden when the change to this view has ended.</summary>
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
