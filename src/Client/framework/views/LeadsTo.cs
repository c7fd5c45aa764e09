namespace Tivane;

/// <summary>Lies on a control that opens a view. While that view has no scene, the control can't be used.</summary>
public sealed class LeadsTo : Component
{
    /// <summary>The view's name, such as "ShopView".</summary>
    [FromScene] private string view = "";

    protected override void OnStart()
    {
        if (!ViewProvideService.Instance.HasScene(view)) Get<Selectable>()!.Interactable = false;
    }
}
