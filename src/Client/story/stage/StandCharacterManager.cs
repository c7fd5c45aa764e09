using System.Collections;

namespace Tivane;

/// <summary>
/// Creates the standing idols of a screen. Fades them as one picture: if each part faded by itself, hair would be visible through faces.
/// </summary>
public sealed class StandCharacterManager : Component
{
    /// <summary>Layers of standing idols: the usual one, and the one for idols that are fading.</summary>
    public const string StandCharacterLayerName = "StandCharacter", StandCharacterEffectLayerName = "StandCharacterEffect";

    private readonly List<StandCharacter> characters = [];

    [FromScene] private Template characterTemplate = null!;

    /// <summary>Draws all fading idols as one picture. Null outside of stories, where idols don't fade.</summary>
    [FromScene] private LayerPicture? effectImage;

    /// <summary>All standing idols, in the order of their creation.</summary>
    public IReadOnlyList<StandCharacter> StandCharacters => characters;

    /// <summary>Creates a standing idol. Ends when her pictures have been loaded and she is visible.</summary>
    /// <param name="bodyId">Id of the idol's body picture, which shows one dress in one pose.</param>
    /// <param name="faceId">Id of her facial expression.</param>
    /// <param name="optionPath">Path of a picture over her face, such as tears; empty for none.</param>
    /// <param name="parent">Parent of the new object. If null, this component's object is the parent.</param>
    /// <param name="onCreate">Called with the idol when she is visible.</param>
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

    /// <summary>Fades all idols that are on <see cref="StandCharacterEffectLayerName"/>.</summary>
    public void FadeEffect(Tween tween, float sec, bool isFadeIn, Action onComplete)
    {
        effectImage!.IsOn = true;
        tween.Alpha(effectImage.Get<RawImage>()!, isFadeIn ? 1 : 0, sec).SetFrom(isFadeIn ? 0 : 1).UpdateNow().OnComplete(() =>
        {
            effectImage.IsOn = false;
            onComplete();
        });
    }

    /// <summary>Rewinds a fade and pauses it until another idol has been loaded, so that both fade in together.</summary>
    public void PauseResetFade(Tween tween) => tween.SetElapsed(0).UpdateNow().Pause();

    /// <summary>Restarts a fade from its beginning, with a new duration in seconds.</summary>
    public void ResumeResetFade(Tween tween, float sec) => tween.Resume().SetElapsed(0).SetDuration(sec).UpdateNow();
}
