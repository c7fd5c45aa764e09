namespace QIR.CORVANTE;

/// <summary>Places a handler's method among the handlers of the same event of the same view: lower ones run first, equal ones as in the tree.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class ViewEventExecutionOrderAttribute(int executionOrder) : Attribute
{
    public const int DefaultExecutionOrder = 0;

    public int ExecutionOrder => executionOrder;
}
