using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Stores who is logged in, and all records that the server has sent.</summary>
public sealed class UserService : SingletonComponent<UserService>
{
    public StructCache StructCache { get; } = new();

    /// <summary>The id of the logged-in user. Empty before the login.</summary>
    public string UserId { get; set; } = "";

    /// <summary>
    /// The version of the server's master data (records named Mst), which is the same for all players. Nothing sets it, so requests don't contain it.
    /// </summary>
    public string MasterDataVersion { get; set; } = "";

    /// <summary>
    /// Registers the record cache as the first receiver of every record, so that it is up to date when the receivers of screens are called.
    /// </summary>
    protected override IEnumerator OnInitialize()
    {
        var singles = StructTypes.All.ToList();
        foreach (var list in StructTypes.All.Where(static type => type.IsSubclassOf(typeof(BaseList))))
        {
            var element = ElementOf(list);
            AddReceive(list, StructCache.Update);
            AddReceive(element, record => StructCache.UpdateInList(list, record));
            singles.Remove(list);
            singles.Remove(element);
        }
        foreach (var single in singles) AddReceive(single, StructCache.Update);
        yield break;
    }

    private static Type ElementOf(Type list)
    {
        var type = list;
        while (!type.IsGenericType) type = type.BaseType!;
        return type.GenericTypeArguments[0];
    }

    private static void AddReceive(Type type, Action<BaseStruct> onReceive) =>
        APIService.Instance.AddReceiver(new Receiver(type, onReceive));

    private sealed record Receiver(Type APIType, Action<BaseStruct> Action) : IAPIReceiver;
}
