namespace Tivane;

/// <summary>A part of the main story, with what it is about.</summary>
public sealed class MainScenarioPartObject : Component
{
    [FromScene] private SceneObject newObject = null!;
    [FromScene] private Image partImage = null!;
    [FromScene] private StandardText partNumText = null!, titleText = null!, digestText = null!;
    private MainScenarioStruct scenarioStruct = new();
    private Action<MainScenarioStruct>? onSelectPart;

    public void SetPartObject(MainScenarioStruct part, Action<MainScenarioStruct> onSelectPart)
    {
        (scenarioStruct, this.onSelectPart) = (part, onSelectPart);
        partNumText.SetTextParams(part.PartNo);
        titleText.SetTextParams(part.Title);
        digestText.SetTextParams(part.Digest);
        partImage.Load($"Tivane/View/Scenario/Part/{part.KeyVisualImage}.png");
        newObject.Active = part.IsNew;
    }

    private void OnClick() => onSelectPart?.Invoke(scenarioStruct);
}
