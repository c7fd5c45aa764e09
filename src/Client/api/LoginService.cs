using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Logs the player in, on a phone with a guest account that the device remembers.</summary>
public sealed class LoginService : SingletonComponent<LoginService>
{
    /// <summary>Shows the terms of service and tells whether the player agrees.</summary>
    public delegate IEnumerator TosDelegate(Action<bool> onAgree);

    /// <summary>From the login's reply; every later request carries it.</summary>
    public string CookieSessionId { get; private set; } = "";

    /// <summary>Not 0 after a developer's login as that user.</summary>
    public long DebugLoginUserId { get; private set; }

    public bool IsLogined { get; private set; }

    /// <summary>Ends with <see cref="IsLogined"/> set, or without when the player refuses the terms or something has failed.</summary>
    public IEnumerator Login(TosDelegate? tos)
    {
        Game.Log.Warning("No login yet.");
        yield break;
    }
}
