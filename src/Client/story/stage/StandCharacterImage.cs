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

    private int requests;

    /// <summary>
    /// Shows an idol, all of her at once; the last one stays until then, but nobody waits for long. What is missing is not seen, and whoever is not in
    /// the table has no picture.
    /// </summary>
    public IEnumerator LoadStandCharacter(string characterId)
    {
        var request = ++requests;
        var row = Array.Find(standCharacterIds, row => row.characterId == characterId);
        var load = AssetBundleService.Instance.StartStep(Load(
            row is null ? ["", "", ""] :
            [
                StandCharacterHelper.GetStandCharacterBodyPath(row.bodyId),
                StandCharacterHelper.GetStandCharacterEyePath(row.faceId, eyeBlink),
                StandCharacterHelper.GetStandCharacterMouthPath(row.faceId, mouthBlink),
            ], () => request == requests && this.Exists()));
        yield return Patience.WaitFor(load);
        // Better nobody than somebody else.
        if (!load.HasEnded && request == requests) Show([null, null, null]);
    }

    private IEnumerator Load(string[] paths, Func<bool> isWanted)
    {
        var pictures = new Sprite?[paths.Length];
        var loads = paths.Select((path, i) => AssetBundleService.Instance.StartStep(
            AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(path, picture => pictures[i] = picture, isWanted))).ToArray();
        foreach (var load in loads) yield return load;
        if (isWanted()) Show(pictures);
    }

    private void Show(Sprite?[] pictures)
    {
        Image[] parts = [bodyImage, eyeImage, mouthImage];
        for (var i = 0; i < parts.Length; i++)
        {
            (parts[i].Sprite, parts[i].Enabled) = (pictures[i], pictures[i] is not null);
            if (pictures[i] is not { } picture) continue;
            // All lie upon one another by the same point of her face.
            parts[i].Transform.Pivot = picture.Pivot;
            parts[i].SetNativeSize();
        }
    }
}
