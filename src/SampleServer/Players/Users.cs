namespace Tivane.SampleServer;

internal sealed class Users : Area
{
    [Path("user/user"), Path("userDataCache/userStruct"), Kept]
    public UserStruct User() => new() { UserId = UserId, MainDeckIndex = 1 };
}
