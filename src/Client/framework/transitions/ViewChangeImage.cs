using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// An image in a view's scene that stays visible until the change to this view has ended. If the view is opened on top of others, the image stays.
/// </summary>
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
