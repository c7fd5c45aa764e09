namespace Tivane;

/// <summary>Lets a developer log in as any user.</summary>
public sealed class DebugLoginView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public Action<long>? OnInputedUserId;
    }
}
