using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A standing idol composed of pictures of the interface. She doesn't blink, and her mouth doesn't move.</summary>
public sealed class StandCharacterImage : Component
{
    [FromScene] private Image bodyImage = null!, eyeImage = null!, mouthImage = null!;
    [FromScene] private Blinks eyeBlink = Blinks.Default, mouthBlink = Blinks.Default;

    /// <summary>Ids of the body and the face that each idol has here.</summary>
    [FromScene] private StandCharacterId[] standCharacterIds = [];

    /// <summary>Number of calls of <see cref="LoadStandCharacter"/>. Only the latest call shows its idol.</summary>
    private int requests;

    /// <summary>
    /// Shows an idol when all her pictures have been loaded. The previous one stays visible until then, but for a limited time. A missing picture is
    /// left out; an idol without an entry in <see cref="standCharacterIds"/> is not shown.
    /// </summary>
    public IEnumerator LoadStandCharacter(string characterId)
    {
        var request = ++requests;
        var row = Array.Find(standCharacterIds, row => row.characterId == characterId);
        // The service runs the load, so that it goes on even if this object is deactivated meanwhile.
        var load = AssetBundleService.Instance.StartStep(Load(
            row is null ? ["", "", ""] :
            [
                StandCharacterHelper.GetStandCharacterBodyPath(row.bodyId),
                StandCharacterHelper.GetStandCharacterEyePath(row.faceId, eyeBlink),
                StandCharacterHelper.GetStandCharacterMouthPath(row.faceId, mouthBlink),
            ], () => request == requests && this.Exists()));
        yield return Timeouts.WaitFor(load);
        // Loading takes too long. An empty place is better than the previous idol, who doesn't belong to the new contents.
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
            // The pivots of body, eyes and mouth are the same point of the face, so the three pictures fit together.
            parts[i].Transform.Pivot = picture.Pivot;
            parts[i].SetNativeSize();
        }
    }
}
