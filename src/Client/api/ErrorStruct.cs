namespace Tivane;

/// <summary>A reply that holds one has failed as a whole.</summary>
public sealed class ErrorStruct : BaseStruct
{
    public string Message = "";
    public string ErrorCode = "";
}
