using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Creates the guides that explain a screen to a new player: arrows, and idols who speak.</summary>
public sealed partial class TutorialService
{
    public static readonly string tutorialArrowPath = "Tivane/View/Tutorial/Prefab/TutorialArrowGuide.prefab";
    public static readonly string tutorialCharacterPath = "Tivane/View/Tutorial/Prefab/TutorialCharacterGuide.prefab";

    /// <summary>Creates an arrow that points at the target. It is removed together with its parent.</summary>
    public IEnumerator CreateTutorialArrowGuide(Transform target, Transform parent, TutorialArrowGuide.DirectionType type,
        Action<TutorialArrowGuide>? onCreated)
    {
        TutorialArrowGuide? guide = null;
        yield return CreateGuide<TutorialArrowGuide>(tutorialArrowPath, parent, created => guide = created);
        if (guide is null) yield break;
        guide.Setup(target, type);
        onCreated?.Invoke(guide);
    }

    /// <summary>Creates an idol who explains something. She stays hidden until the caller calls <see cref="TutorialCharacterGuide.Show"/>.</summary>
    public IEnumerator CreateTutorialCharacterGuide(Transform parent, Action? onGuideEnd, TutorialCharacterGuide.GuideMessageContext[]? guideMessageContexts,
        string characterId, Action<TutorialCharacterGuide>? onCreated)
    {
        TutorialCharacterGuide? guide = null;
        yield return CreateGuide<TutorialCharacterGuide>(tutorialCharacterPath, parent, created => guide = created);
        if (guide is null) yield break;
        yield return guide.Setup(onGuideEnd, guideMessageContexts, characterId);
        onCreated?.Invoke(guide);
    }

    private static IEnumerator CreateGuide<T>(string path, Transform parent, Action<T?> onCreated) where T : Component
    {
        Template? template = null;
        yield return AssetBundleService.Instance.LoadAssetAsync<Template>(path, loaded => template = loaded);
        // The screen may have been closed while the guide was loading.
        if (!parent.Object.IsDestroyed) onCreated(template?.Create(parent.Object).Get<T>());
    }
}
