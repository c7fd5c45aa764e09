using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shows an error after which the game can't continue. The pop-up stays open until the game restarts.</summary>
public sealed class ErrorPopup : Component
{
    [FromScene] private SceneObject? popup;
    [FromScene] private StandardText? conditionText;
    [FromScene] private StandardText? bodyText;

    public bool IsShow => popup!.Active;

    public void ShowErrorMessage(string condition, string body)
    {
        popup!.Active = true;
        (conditionText!.Text, bodyText!.Text) = (condition, body);
    }

    public void OnReload() => Bootstrap.Instance.GetKernel<BootstrapKernel>()!.ReloadBootstrap();
}
