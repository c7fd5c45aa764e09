using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lets a developer choose the server.</summary>
public sealed class DebugEnvironmentSelectView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private SceneObject root = null!;

    /// <summary>The first environment's button, copied for the others.</summary>
    [FromScene] private StandardButton buttonSrc = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        var environments = context.EnvironmentsStruct.Environments;
        // All copies are made before the first button gets what it is to do.
        StandardButton[] buttons = [buttonSrc, .. environments.Skip(1).Select(_ => buttonSrc.Object.Clone(root).Get<StandardButton>()!)];
        foreach (var (button, environment) in buttons.Zip(environments))
        {
            button.Object.GetBelow<StandardText>()!.Text = environment.Environment;
            button.OnClick.Add(() =>
            {
                context.OnSelected?.Invoke(environment);
                ViewService.Instance.RemoveView(this);
            });
        }
        yield break;
    }

    public sealed class Context : TivaneViewContext
    {
        public EnvironmentsStruct EnvironmentsStruct = new();
        public Action<EnvironmentStruct>? OnSelected;

        public override IEnumerator FillSample()
        {
            EnvironmentsStruct = new() { Environments = [new() { Environment = "Here" }, new() { Environment = "Elsewhere" }] };
            yield break;
        }
    }
}
