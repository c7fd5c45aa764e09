namespace Tivane.Engine;

/// <summary>An asset on its way; yield it in a step, then take it. It is done when it can be shown without a further wait.</summary>
public sealed class AssetLoad<T> : IWaitable where T : Asset
{
    private readonly T? loaded;
    private readonly Job<T?>? reading;
    private int? texturesBefore;

    internal AssetLoad(T loaded) => this.loaded = loaded;

    internal AssetLoad(Func<T?> read) => reading = Game.Jobs.Run(read);

    public bool IsDone => reading is null or { IsDone: true } && Game.Assets.NewTextures.HasSent(texturesBefore ??= Game.Assets.NewTextures.Count);

    /// <summary>None where there is none; throws what went wrong while it was read.</summary>
    public T? Asset => reading is null ? loaded : reading.Result;
}
