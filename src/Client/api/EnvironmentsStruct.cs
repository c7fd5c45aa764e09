namespace Tivane;

/// <summary>The environments that the client may use.</summary>
public sealed class EnvironmentsStruct : BaseStruct
{
    public List<EnvironmentStruct> Environments = [];
}
