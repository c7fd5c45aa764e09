using System.Reflection;

namespace Tivane.SampleServer;

/// <summary>Marks a method of an <see cref="Area"/> that returns the number for the badge of a menu entry.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class NoticeAttribute(MenuType type) : Attribute
{
    public MenuType Type => type;
}

internal sealed class Notices : Area
{
    private static readonly Dictionary<MenuType, MethodInfo> counts =
        (from type in ServerTypes.All
         where type.IsSubclassOf(typeof(Area))
         from method in type.GetMethods()
         where method.IsDefined(typeof(NoticeAttribute))
         select method).ToDictionary(method => method.GetCustomAttribute<NoticeAttribute>()!.Type);

    /// <summary>
    /// Returns the numbers for the badges of all menu entries. A badge that is 0 must be included too, because the client keeps the old number of a
    /// missing one.
    /// </summary>
    [Path("user/notice"), Path("user/menuNoticeList"), CachedByClient(IsWhole = true), WithMasterData]
    public MenuNoticeList Collect() => new() { ListData = [.. Enum.GetValues<MenuType>().Select(Notice)] };

    private MenuNoticeStruct Notice(MenuType type)
    {
        var count = counts.TryGetValue(type, out var method) && Call.TryRun(method) is int waiting ? waiting : 0;
        return new() { Type = type, IsNew = count > 0, Count = count };
    }
}
