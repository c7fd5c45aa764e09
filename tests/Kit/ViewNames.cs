using QIR.CORVANTE;

namespace Tivane.Tests;

/// <summary>Names with which <see cref="ViewByName"/> opens views.</summary>
internal static class ViewNames
{
    /// <summary>The classes of all views that also have a scene.</summary>
    public static IEnumerable<Type> All => from type in typeof(ViewByName).Assembly.GetTypes().Concat(typeof(Samples).Assembly.GetTypes())
                                           where type.IsSubclassOf(typeof(ViewService.ViewBase)) && ViewByName.PathOf(type.Name) is not null
                                           orderby type.Name
                                           select type;

    /// <summary>
    /// Returns the names by which a view can be opened: just its own, or one for each of its contexts, such as "SomeView.SomeContext". Leaves out
    /// contexts that others derive from, because they are never used alone.
    /// </summary>
    public static IEnumerable<string> Of(Type view)
    {
        var contexts = view.GetNestedTypes().Where(static type => type.IsSubclassOf(typeof(ViewContext))).ToList();
        var wanted = contexts.Where(context => !contexts.Exists(other => other.IsSubclassOf(context))).Select(static context => context.Name).ToList();
        return wanted is [] or ["Context"] ? [view.Name] : wanted.Select(context => $"{view.Name}.{context}");
    }
}
