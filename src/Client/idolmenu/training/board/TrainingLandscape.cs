using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// A landscape without an end, through which a board leads. What is near passes by faster than what is far. Each is large, so that only the one
/// that is seen is loaded.
/// </summary>
public sealed class TrainingLandscape : Component
{
    private const string Path = "Tivane/View/IdolMenu/Training/Landscape/{0}/{1}.png";

    private const float FadeSeconds = 1.6f;

    private readonly List<Image[]> sights = [];

    /// <summary>Holds the layers, from the sky to the ground. Each is named like its pictures.</summary>
    [FromScene] private CanvasGroup view = null!;

    /// <summary>Lies there until a landscape has come.</summary>
    [FromScene] private SceneObject plain = null!;

    /// <summary>The share of the board's way by which each of them moves.</summary>
    [FromScene] private float[] speeds = [];
    [FromScene] private IdolMenuTrainingBoardScroller scroller = null!;

    /// <summary>The first one is there at once; another one comes over it, as evening does.</summary>
    /// <param name="name">The rarity whose cards are trained here.</param>
    public IEnumerator Show(string name)
    {
        var isFirst = sights.Count == 0;
        var next = isFirst ? view : view.Object.Clone(Object).Get<CanvasGroup>()!;
        if (!isFirst) next.Alpha = 0;
        Image[] layers = [.. next.Object.GetAllBelow<Image>()];
        sights.Add(layers);
        foreach (var load in Array.ConvertAll(layers,
            layer => StartStep(AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(string.Format(Path, name, layer.Object.Name),
                picture => Put(layer, picture))))) yield return load;
        Place();
        var isMissing = Array.TrueForAll(layers, static layer => layer.Sprite is null);
        if (isFirst)
        {
            plain.Active = isMissing;
            yield break;
        }
        // Better no evening than a night without anything.
        if (isMissing)
        {
            sights.Remove(layers);
            next.Object.Destroy();
            yield break;
        }
        yield return Game.Tweens.Create().Alpha(next, 1, FadeSeconds);
        view.Object.Destroy();
        view = next;
        sights.RemoveAt(0);
    }

    protected override void OnStart() => scroller.OnValueChanged.Add(_ => Place());

    private static void Put(Image layer, Sprite? picture)
    {
        layer.Sprite = picture;
        layer.Enabled = picture is not null;
    }

    /// <summary>Each picture begins anew where it ends: one more of it than there is room for is enough.</summary>
    private void Place()
    {
        foreach (var layers in sights)
            for (var i = 0; i < layers.Length; i++)
                if (layers[i].Sprite is { } picture)
                    layers[i].Transform.Position = layers[i].Transform.Position with { X = -(scroller.Way * speeds[i] % picture.Size.X) };
    }
}
