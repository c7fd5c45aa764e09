using QIR.CORVANTE;

namespace Tivane;

/// <summary>Tells the player that the game can't go on. Once shown it stays until the game starts anew.</summary>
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
