namespace QIR.CORVANTE;

/// <summary>
/// Sets the order in which several components of a view handle the same event: lower numbers first, equal numbers in the order of the scene's tree.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class ViewEventExecutionOrderAttribute(int executionOrder) : Attribute
{
    public const int DefaultExecutionOrder = 0;

    public int ExecutionOrder => executionOrder;
}
