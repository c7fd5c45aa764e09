using System.Reflection;

namespace Tivane.SampleServer;

/// <summary>A method of an <see cref="Area"/> that returns a record to clients.</summary>
internal sealed class Endpoint(MethodInfo method)
{
    public Type ReplyType => method.ReturnType;

    /// <summary>The class of the record that the client has to send. Null if the method takes no parameter.</summary>
    public Type? RequestType { get; } = method.GetParameters() is [var parameter] ? parameter.ParameterType : null;

    public bool IsCachedByClient { get; } = method.IsDefined(typeof(CachedByClientAttribute));

    public bool IsCachedWhole { get; } = method.GetCustomAttribute<CachedByClientAttribute>()?.IsWhole ?? false;

    public bool IsWithMasterData { get; } = method.IsDefined(typeof(WithMasterDataAttribute));

    public bool IsRepeatedByClient { get; } = method.IsDefined(typeof(RepeatedByClientAttribute));

    public IEnumerable<PathAttribute> Paths => method.GetCustomAttributes<PathAttribute>();

    public static Endpoint[] All { get; } =
    [
        .. from type in ServerTypes.All
           where type.IsSubclassOf(typeof(Area))
           from method in type.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
           where method.ReturnType.IsSubclassOf(typeof(BaseStruct))
           select new Endpoint(method),
    ];

    /// <inheritdoc cref="Call.TryRun"/>
    public BaseStruct? TryRun(Call call) => (BaseStruct?)call.TryRun(method);

    public BaseStruct Run(Call call, BaseStruct? request = null) => (BaseStruct)Area.Run(method, call, RequestType is null ? [] : [request]);
}
