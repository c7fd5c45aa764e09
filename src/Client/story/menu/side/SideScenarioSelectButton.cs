namespace Tivane;

/// <summary>An idol, who leads to her stories.</summary>
public sealed class SideScenarioSelectButton : Component
{
    [FromScene] private Image buttonImage = null!;
    [FromScene] private StandardText intimacyLevelText = null!, characterName = null!;
    [FromScene] private SceneObject newObject = null!;
    private SideScenarioStruct sideScenarioStruct = null!;
    private Action<SideScenarioStruct>? onClick;

    /// <param name="stories">Hers.</param>
    /// <returns>The loading of her picture.</returns>
    public Step SetScenarioSelectButton(IReadOnlyList<SideScenarioStruct> stories, Action<SideScenarioStruct> onClick)
    {
        (sideScenarioStruct, this.onClick) = (stories[0], onClick);
        newObject.Active = stories.Any(static story => story.IsNew);
        ScenarioSelectHelper.ShowName(characterName, sideScenarioStruct.CharacterId);
        ScenarioSelectHelper.ShowIntimacy(intimacyLevelText, sideScenarioStruct.CharacterId);
        return buttonImage.Load($"Tivane/View/Scenario/Side/{sideScenarioStruct.CharacterId}.png");
    }

    private void OnClick() => onClick?.Invoke(sideScenarioStruct);
}
