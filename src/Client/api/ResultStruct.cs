namespace Tivane;

/// <summary>A result code. No call uses this record yet.</summary>
public sealed class ResultStruct : BaseStruct
{
    public int Result;
}
