namespace Tivane;

/// <summary>What an idol writes home.</summary>
public sealed class Postcard
{
    public Sprite? Picture;
    public string Title = "";
    public string Words = "";
}
