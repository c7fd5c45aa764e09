using System.Reflection;

namespace Tivane.SampleServer;

/// <summary>How many things wait at a place of the menu: what this method of an <see cref="Area"/> counts.</summary>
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

    /// <summary>A badge for each place, or the client would keep the last one that it had.</summary>
    [Path("user/notice"), Path("user/menuNoticeList"), Kept(IsWhole = true), WithMasterData]
    public MenuNoticeList Collect() => new() { ListData = [.. Enum.GetValues<MenuType>().Select(Notice)] };

    private MenuNoticeStruct Notice(MenuType type)
    {
        var count = counts.TryGetValue(type, out var method) && Call.TryRun(method) is int waiting ? waiting : 0;
        return new() { Type = type, IsNew = count > 0, Count = count };
    }
}
