namespace Tivane;

/// <summary>An error message of the game server. If a reply contains this record, the whole request has failed.</summary>
public sealed class ErrorStruct : BaseStruct
{
    public string Message = "";
    public string ErrorCode = "";
}
