using System.Runtime.CompilerServices;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Loads a picture by its path into a component: <c>icon.Load(PathHelper.ItemIconPath(item.Id))</c>. Only the last request for a component counts.
/// Until the picture is loaded, and if there is none, the component shows the picture set in the scene, or is disabled without one. Errors never
/// interrupt the player. The returned step can be awaited; it ends after a few seconds at most, but a picture that arrives later is still shown.
/// </summary>
public static class PictureLoading
{
    private static readonly ConditionalWeakTable<Component, PictureRequest> requests = [];

    /// <param name="image">The component that shows the picture.</param>
    /// <param name="path">The path of the picture.</param>
    /// <param name="timeout">Seconds after which the returned step ends, even if the picture is still loading.</param>
    public static Step Load(this Image image, string? path, double timeout = Timeouts.Content) =>
        Load(image, path, image.Sprite, (Sprite? sprite) => image.Sprite = sprite, timeout);

    public static Step Load(this RawImage image, string? path) => Load(image, path, image.Texture, (Texture? texture) => image.Texture = texture);

    public static Step Load(this SpriteRenderer picture, string? path) => Load(picture, path, picture.Sprite, (Sprite? sprite) => picture.Sprite = sprite);

    public static Step Load(this MeshRenderer picture, string? path) => Load(picture, path, picture.Sprite, (Sprite? sprite) => picture.Sprite = sprite);

    private static Step Load<T>(Component picture, string? path, T? present, Action<T?> set, double timeout = Timeouts.Content) where T : Asset
    {
        var request = requests.GetValue(picture, _ => new(present));
        // If the same picture is requested again, it stays visible while it loads.
        var isThere = request.Path == path;
        request.Path = path;
        var load = AssetBundleService.Instance.StartStep(AssetBundleService.Instance.LoadOptionalAssetAsync<T>(path, asset =>
        {
            isThere = true;
            Show(asset);
        }, isWanted: () => request.Path == path && picture.Exists()));
        if (!isThere) Show(null);
        return load.HasEnded ? load : AssetBundleService.Instance.StartStep(Timeouts.WaitFor(load, timeout));

        void Show(T? asset)
        {
            asset ??= (T?)request.Original;
            set(asset);
            picture.Enabled = asset is not null;
        }
    }

    private sealed class PictureRequest(Asset? original)
    {
        /// <summary>The picture set in the scene.</summary>
        public Asset? Original { get; } = original;

        public string? Path { get; set; } = "";
    }
}
