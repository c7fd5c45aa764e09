namespace Tivane;

/// <summary>The old screen fades into this one, as between most screens.</summary>
public sealed class SeasideView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
