namespace Tivane.Engine;

internal sealed class AssetValue(Type type, string path) : NodeValue
{
    public override object? Make(BuiltTree tree) => Game.Assets.Find(type, path);

    public override void Preload()
    {
        if (Game.Assets.Find(type, path) is Template template) template.Preload();
    }
}
