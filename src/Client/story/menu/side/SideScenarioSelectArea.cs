/*
 * Fills the area for one idol: episodes, name and friendship level are set at once, then the
 * coroutine waits for both pictures.
 */
using System.Collections;

namespace Tivane;

/// <summary>Area of the menu that shows one idol, with the side stories about her.</summary>
public sealed class SideScenarioSelectArea : Component
{
    [FromScene] private ScenarioEpisodeList episodes = null!;
    [FromScene] private StandardText intimacyLevelText = null!, characterName = null!;
    [FromScene] private StandCharacterImage characterImage = null!;
    [FromScene] private Image frameImage = null!;

    public IEnumerator SetScenarioArea(string characterId, IEnumerable<SideScenarioStruct> stories, Action<string> onEndScenario)
    {
        episodes.Show(characterId, stories, onEndScenario);
        ScenarioSelectHelper.ShowName(characterName, characterId);
        ScenarioSelectHelper.ShowIntimacy(intimacyLevelText, characterId);
        // Started before the character's picture and awaited after it, so the two load side by
        // side and the area is complete only when both are done.
        var frame = frameImage.Load(PathHelper.SideScenarioFrameImagePath(characterId));
        yield return characterImage.LoadStandCharacter(characterId);
        yield return frame;
    }
}
