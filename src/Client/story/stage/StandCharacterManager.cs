using System.Collections;

namespace Tivane;

/// <summary>Brings standing idols on the screen, and fades them as one picture: or her hair would show through a face.</summary>
public sealed class StandCharacterManager : Component
{
    /// <summary>Where idols are, and where they are while they fade.</summary>
    public const string StandCharacterLayerName = "StandCharacter", StandCharacterEffectLayerName = "StandCharacterEffect";

    private readonly List<StandCharacter> characters = [];

    [FromScene] private Template characterTemplate = null!;

    /// <summary>What fades; only stages have it.</summary>
    [FromScene] private LayerPicture? effectImage;

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<StandCharacter> StandCharacters => characters;

    /// <summary>Ends when she is seen.</summary>
    /// <param name="bodyId">Her dress and pose.</param>
    /// <param name="faceId">Her mood.</param>
    /// <param name="optionPath">What lies over her face; empty for nothing.</param>
    /// <param name="parent">Where she stands; here unless given.</param>
    /// <param name="onCreate">Gets her when she is complete.</param>
    public IEnumerator CreateCharacter(int bodyId, int faceId, string optionPath = "", SceneObject? parent = null, Action<StandCharacter>? onCreate = null)
    {
        var character = characterTemplate.Create<StandCharacter>(parent ?? Object);
        character.Transform.Scale = new(ScreenHelper.CanvasSpriteScale);
        characters.Add(character);
        yield return character.SetupCharacter(bodyId, faceId, optionPath);
        LayerHelper.SetLayerChild(character.Transform, Layers.Of(StandCharacterLayerName));
        onCreate?.Invoke(character);
    }

    public void RemoveCharacter(StandCharacter character)
    {
        characters.Remove(character);
        character.Object.Destroy();
    }

    /// <summary>Fades all who are on the effect's layer.</summary>
    public void FadeEffect(Tween tween, float sec, bool isFadeIn, Action onComplete)
    {
        effectImage!.IsOn = true;
        tween.Alpha(effectImage.Get<RawImage>()!, isFadeIn ? 1 : 0, sec).SetFrom(isFadeIn ? 0 : 1).UpdateNow().OnComplete(() =>
        {
            effectImage.IsOn = false;
            onComplete();
        });
    }

    /// <summary>Back to the beginning, to wait for somebody else.</summary>
    public void PauseResetFade(Tween tween) => tween.SetElapsed(0).UpdateNow().Pause();

    /// <summary>From the beginning, in the same direction.</summary>
    public void ResumeResetFade(Tween tween, float sec) => tween.Resume().SetElapsed(0).SetDuration(sec).UpdateNow();
}
