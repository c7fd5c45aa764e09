namespace Tivane;

/// <summary>The list of server environments from which the client can choose.</summary>
public sealed class EnvironmentsStruct : BaseStruct
{
    public List<EnvironmentStruct> Environments = [];
}
