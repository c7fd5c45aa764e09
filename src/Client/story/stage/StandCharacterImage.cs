using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A standing idol who neither blinks nor speaks, put together from pictures of the interface.</summary>
public sealed class StandCharacterImage : Component
{
    [FromScene] private Image bodyImage = null!, eyeImage = null!, mouthImage = null!;
    [FromScene] private Blinks eyeBlink = Blinks.Default, mouthBlink = Blinks.Default;

    /// <summary>Which body and face each idol has here.</summary>
    [FromScene] private StandCharacterId[] standCharacterIds = [];

    /// <summary>Shows an idol; the last one stays until the pictures are there. Whoever is not in the table has none.</summary>
    public IEnumerator LoadStandCharacter(string characterId)
    {
        var row = Array.Find(standCharacterIds, row => row.characterId == characterId);
        yield return Load(bodyImage, row is null ? null : StandCharacterHelper.GetStandCharacterBodyPath(row.bodyId));
        yield return Load(eyeImage, row is null ? null : StandCharacterHelper.GetStandCharacterEyePath(row.faceId, eyeBlink));
        yield return Load(mouthImage, row is null ? null : StandCharacterHelper.GetStandCharacterMouthPath(row.faceId, mouthBlink));
    }

    private static IEnumerator Load(Image part, string? path)
    {
        Sprite? picture = null;
        if (path is not null) yield return AssetBundleService.Instance.LoadAssetAsync<Sprite>(path, sprite => picture = sprite);
        part.Sprite = picture;
        part.Enabled = picture is not null;
        if (picture is null) yield break;
        // All lie upon one another by the same point of her face.
        part.Transform.Pivot = picture.Pivot;
        part.SetNativeSize();
    }
}
