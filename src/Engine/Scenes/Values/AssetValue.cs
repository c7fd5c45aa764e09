namespace Tivane.Engine;

internal sealed class AssetValue(Type type, string path) : NodeValue
{
    /// <summary>Whoever holds the file that names it keeps it loaded.</summary>
    private Asset? loaded;

    public override object? Make(BuiltTree tree) => Game.Assets.Find(type, path);

    public override void Preload()
    {
        loaded = Game.Assets.Find(type, path);
        if (loaded is Template template) template.Preload();
    }
}
