namespace Tivane;

/// <summary>The stories that cards hold.</summary>
public sealed class SecretScenarioSelectView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext;
}
