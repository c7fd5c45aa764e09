using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lets a developer choose the server to which the game connects.</summary>
public sealed class DebugEnvironmentSelectView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private SceneObject root = null!;

    /// <summary>Button of the first server. It is copied for each of the others.</summary>
    [FromScene] private StandardButton buttonSrc = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        var environments = context.EnvironmentsStruct.Environments;
        // The first server gets the existing button, each of the others a copy of it.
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
