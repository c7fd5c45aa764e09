using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>What every screen behind the title stands on: the player's data, the texts, and the menu that all of them share.</summary>
public static class Entrance
{
    /// <summary>For a player who has just logged in. Like every request, one that fails ends the step that waits.</summary>
    public static IEnumerator Prepare()
    {
        yield return APIService.Instance.SendAsync("data/update", new EmptyStruct());
        yield return LanguageService.Instance.LoadTexts();
        yield return TutorialService.Instance.Setup();
        yield return GlobalMenuService.Instance.LoadGlobalMenu();
    }
}
