namespace Tivane.Engine;

/// <summary>An asset that is being loaded. A step can yield it to wait; it is done when the asset's textures are on the graphics card too.</summary>
public sealed class AssetLoad<T> : IWaitable where T : Asset
{
    private readonly T? loaded;
    private readonly Job<T?>? reading;

    /// <summary>Value of <see cref="TextureQueue.Count"/> after the asset was read. The asset's own textures are among these.</summary>
    private int? texturesToSend;

    internal AssetLoad(T loaded) => this.loaded = loaded;

    internal AssetLoad(Func<T?> read) => reading = Game.Jobs.Run(read);

    public bool IsDone => reading is null or { IsDone: true } && Game.Assets.NewTextures.HasSent(texturesToSend ??= Game.Assets.NewTextures.Count);

    /// <summary>The loaded asset, or null if there is no such file. Throws the exception that occurred while it was being read.</summary>
    public T? Asset => reading is null ? loaded : reading.Result;
}
