using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Landscape behind a training board. It repeats endlessly, and near layers scroll faster than far ones. Only the visible landscape is loaded,
/// because the pictures are large.
/// </summary>
public sealed class TrainingLandscape : Component
{
    private const string Path = "Tivane/View/IdolMenu/Training/Landscape/{0}/{1}.png";

    private const float FadeSeconds = 1.6f;

    private readonly List<Image[]> visibleLayers = [];

    /// <summary>Contains the image of each layer, from the sky to the ground. Each image object has the name of its picture file.</summary>
    [FromScene] private CanvasGroup view = null!;

    /// <summary>Plain background. Shown while the first landscape loads, and if its pictures are missing.</summary>
    [FromScene] private SceneObject plain = null!;

    /// <summary>Scroll speed of each layer, relative to the board: 1 moves with the board.</summary>
    [FromScene] private float[] speeds = [];
    [FromScene] private IdolMenuTrainingBoardScroller scroller = null!;

    /// <summary>Shows a landscape. The first one appears at once; every later one is faded in over the previous one.</summary>
    /// <param name="name">Name of the folder with the landscape's pictures: the card's rarity.</param>
    public IEnumerator Show(string name)
    {
        var isFirst = visibleLayers.Count == 0;
        var next = isFirst ? view : view.Object.Clone(Object).Get<CanvasGroup>()!;
        if (!isFirst) next.Alpha = 0;
        Image[] layers = [.. next.Object.GetAllBelow<Image>()];
        visibleLayers.Add(layers);
        foreach (var load in Array.ConvertAll(layers,
            layer => StartStep(AssetBundleService.Instance.LoadOptionalAssetAsync<Sprite>(string.Format(Path, name, layer.Object.Name),
                picture => SetPicture(layer, picture))))) yield return load;
        ScrollLayers();
        var isMissing = Array.TrueForAll(layers, static layer => layer.Sprite is null);
        if (isFirst)
        {
            plain.Active = isMissing;
            yield break;
        }
        // If the new landscape can't be loaded, the old one stays.
        if (isMissing)
        {
            visibleLayers.Remove(layers);
            next.Object.Destroy();
            yield break;
        }
        yield return Game.Tweens.Create().Alpha(next, 1, FadeSeconds);
        view.Object.Destroy();
        view = next;
        visibleLayers.RemoveAt(0);
    }

    protected override void OnStart() => scroller.OnValueChanged.Add(_ => ScrollLayers());

    private static void SetPicture(Image layer, Sprite? picture)
    {
        layer.Sprite = picture;
        layer.Enabled = picture is not null;
    }

    /// <summary>Scrolls all layers. The pictures repeat, so each layer moves by less than the width of its picture and then starts again.</summary>
    private void ScrollLayers()
    {
        foreach (var layers in visibleLayers)
            for (var i = 0; i < layers.Length; i++)
                if (layers[i].Sprite is { } picture)
                    layers[i].Transform.Position = layers[i].Transform.Position with { X = -(scroller.ScrolledDistance * speeds[i] % picture.Size.X) };
    }
}
