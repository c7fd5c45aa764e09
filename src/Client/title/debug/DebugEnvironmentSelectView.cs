namespace Tivane;

/// <summary>Lets a developer choose the server.</summary>
public sealed class DebugEnvironmentSelectView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public EnvironmentsStruct EnvironmentsStruct = new();
        public Action<EnvironmentStruct>? OnSelected;
    }
}
