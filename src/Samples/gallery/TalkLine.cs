namespace Tivane;

/// <summary>What somebody says in a <see cref="Talk"/>.</summary>
public sealed class TalkLine
{
    public Speaker Speaker = null!;
    public string Text = "";

    /// <summary>How she looks from then on.</summary>
    public Sprite? Eyes;
}
