using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Loads what all screens after the title need: the player's data, the texts, and the menu that these screens share.</summary>
public static class Entrance
{
    /// <summary>Called after the login. If one of the requests fails, the calling step ends too.</summary>
    public static IEnumerator Prepare()
    {
        // In the background, so that the first request of a screen doesn't delay its opening.
        Game.Jobs.Run(static () =>
        {
            FieldJson.Prepare(StructTypes.All);
            return true;
        });
        yield return APIService.Instance.SendAsync("data/update", new EmptyStruct());
        yield return Game.Jobs.Run(CacheClearHelper.RemoveOutdated);
        yield return LanguageService.Instance.LoadTexts();
        yield return TutorialService.Instance.Setup();
        yield return GlobalMenuService.Instance.LoadGlobalMenu();
    }
}
