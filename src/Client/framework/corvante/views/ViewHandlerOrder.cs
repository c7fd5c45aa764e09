using System.Reflection;

namespace QIR.CORVANTE;

/// <summary>Finds what takes part in a view's events, in the order in which it is called.</summary>
internal static class ViewHandlerOrder
{
    private static readonly Dictionary<(Type Component, Type Handler), int> orders = [];

    /// <summary>All components of a handler's kind on the view's object and below it, inactive ones too.</summary>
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
