namespace Tivane;

public sealed class ResultStruct : BaseStruct
{
    public int Result;
}
