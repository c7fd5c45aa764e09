namespace Tivane;

/// <summary>Contents of a postcard in the <see cref="PostcardView"/>.</summary>
public sealed class Postcard
{
    public Sprite? Picture;
    public string Title = "";
    public string Words = "";
}
