namespace Tivane;

/// <summary>Sample of a screen that replaces the previous one with a fade, which is the usual transition.</summary>
public sealed class SeasideView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
