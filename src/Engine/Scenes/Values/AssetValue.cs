namespace Tivane.Engine;

internal sealed class AssetValue(Type type, string path) : NodeValue
{
    /// <summary>Keeps the preloaded asset in memory for as long as the scene or template file that uses it is in memory.</summary>
    private Asset? loaded;

    public override object? Make(BuiltTree tree) => Game.Assets.Find(type, path);

    public override void Preload()
    {
        loaded = Game.Assets.Find(type, path);
        if (loaded is Template template) template.Preload();
    }
}
