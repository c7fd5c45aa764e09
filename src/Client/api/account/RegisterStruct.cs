namespace Tivane;

public sealed class RegisterStruct : BaseStruct
{
    public string SPID = "";
}
