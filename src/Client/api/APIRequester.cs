/*
 * Subscribes the callback to OnDone instead of handing it to the base class, so that it also gets
 * this requester.
 */
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Posts form fields to the game server.</summary>
public sealed class APIRequester : HttpPostRequester
{
    public APIRequester(string url, IReadOnlyDictionary<string, string> formFields, Action<APIRequester, byte[]>? callback)
        : base(url, formFields, null)
    {
        if (callback is not null) OnDone += _ => callback(this, ResponseBytes);
    }
}
