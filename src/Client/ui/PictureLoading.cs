using System.Runtime.CompilerServices;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows a picture by its path: <c>icon.Load(PathHelper.ItemIconPath(item.Id))</c>. The newest path counts, and for who has gone meanwhile nothing
/// is fetched any more. Until the picture is there, and where there is none, its place is as the scene made it; without a picture of its own, nothing
/// is seen of it. Nobody is stopped for a picture, even without a connection. A step can wait for what the call returns: that ends after a few
/// seconds at most, and a picture that comes later still finds its place.
/// </summary>
public static class PictureLoading
{
    private static readonly ConditionalWeakTable<Component, Wish> wishes = [];

    /// <param name="image">Where it shows.</param>
    /// <param name="path">Where it lies.</param>
    /// <param name="patience">Seconds after which a step that waits goes on without it.</param>
    public static Step Load(this Image image, string? path, double patience = Patience.Content) =>
        Load(image, path, image.Sprite, (Sprite? sprite) => image.Sprite = sprite, patience);

    public static Step Load(this RawImage image, string? path) => Load(image, path, image.Texture, (Texture? texture) => image.Texture = texture);

    public static Step Load(this SpriteRenderer picture, string? path) => Load(picture, path, picture.Sprite, (Sprite? sprite) => picture.Sprite = sprite);

    public static Step Load(this MeshRenderer picture, string? path) => Load(picture, path, picture.Sprite, (Sprite? sprite) => picture.Sprite = sprite);

    private static Step Load<T>(Component picture, string? path, T? present, Action<T?> set, double patience = Patience.Content) where T : Asset
    {
        var wish = wishes.GetValue(picture, _ => new(present));
        // Asked for once more, a picture stays to be seen.
        var isThere = wish.Path == path;
        wish.Path = path;
        var load = AssetBundleService.Instance.StartStep(AssetBundleService.Instance.LoadOptionalAssetAsync<T>(path, asset =>
        {
            isThere = true;
            Show(asset);
        }, isWanted: () => wish.Path == path && picture.Exists()));
        if (!isThere) Show(null);
        return load.HasEnded ? load : AssetBundleService.Instance.StartStep(Patience.WaitFor(load, patience));

        void Show(T? asset)
        {
            asset ??= (T?)wish.Before;
            set(asset);
            picture.Enabled = asset is not null;
        }
    }

    private sealed class Wish(Asset? before)
    {
        /// <summary>What the scene shows there.</summary>
        public Asset? Before { get; } = before;

        public string? Path { get; set; } = "";
    }
}
