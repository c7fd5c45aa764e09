using System.Reflection;

namespace QIR.CORVANTE;

/// <summary>Finds the components that handle the events of a view, and sorts them into the order in which they are called.</summary>
internal static class ViewHandlerOrder
{
    private static readonly Dictionary<(Type Component, Type Handler), int> orders = [];

    /// <summary>
    /// Returns all components on the view's object and below it that implement the handler interface <typeparamref name="T"/>, including inactive
    /// ones.
    /// </summary>
    public static List<T> HandlersOf<T>(ViewService.ViewBase view) where T : class =>
        [.. view.Object.GetAllBelow<T>(includeInactive: true).OrderBy(static handler => OrderOf(handler.GetType(), typeof(T)))];

    private static int OrderOf(Type component, Type handler)
    {
        if (orders.TryGetValue((component, handler), out var order)) return order;
        var method = component.GetInterfaceMap(handler).TargetMethods[0];
        return orders[(component, handler)] = method.GetCustomAttributes<ViewEventExecutionOrderAttribute>(inherit: true)
            .Select(static attribute => attribute.ExecutionOrder).DefaultIfEmpty(ViewEventExecutionOrderAttribute.DefaultExecutionOrder).Min();
    }
}
