using QIR.CORVANTE;

namespace Tivane.Tests;

/// <summary>Views as they are opened by their names.</summary>
internal static class ViewNames
{
    /// <summary>Those that have a class and a scene.</summary>
    public static IEnumerable<Type> All => from type in typeof(ViewByName).Assembly.GetTypes().Concat(typeof(Samples).Assembly.GetTypes())
                                           where type.IsSubclassOf(typeof(ViewService.ViewBase)) && ViewByName.PathOf(type.Name) is not null
                                           orderby type.Name
                                           select type;

    /// <summary>With each kind of context that it has; those that others build on say nothing by themselves.</summary>
    public static IEnumerable<string> Of(Type view)
    {
        var contexts = view.GetNestedTypes().Where(static type => type.IsSubclassOf(typeof(ViewContext))).ToList();
        var wanted = contexts.Where(context => !contexts.Exists(other => other.IsSubclassOf(context))).Select(static context => context.Name).ToList();
        return wanted is [] or ["Context"] ? [view.Name] : wanted.Select(context => $"{view.Name}.{context}");
    }
}
