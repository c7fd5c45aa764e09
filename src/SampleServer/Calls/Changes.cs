using QIR.CORVANTE;

namespace Tivane.SampleServer;

/// <summary>Finds out which of the records that clients cache were changed by a request, so that the reply can contain their new values.</summary>
internal static class Changes
{
    private static readonly Endpoint[] kept = Array.FindAll(Endpoint.All, endpoint => endpoint.IsCachedByClient);

    /// <param name="before">The call with the player's state as it was before the request.</param>
    /// <param name="after">The call with the player's state as it is after the request.</param>
    /// <param name="reply">The request's own reply. Its record is sent anyway and not returned again.</param>
    public static IEnumerable<BaseStruct> Find(Call before, Call after, BaseStruct reply)
    {
        foreach (var endpoint in kept)
        {
            if (endpoint.ReplyType == reply.GetType()) continue;
            if (endpoint.TryRun(before) is not { } old || endpoint.TryRun(after) is not { } present) continue;
            if (present is BaseList list && !endpoint.IsCachedWhole)
                foreach (var element in Compare((BaseList)old, list)) yield return element;
            else if (FieldJson.WriteObject(old) != FieldJson.WriteObject(present)) yield return present;
        }
    }

    private static IEnumerable<BaseStruct> Compare(BaseList old, BaseList present)
    {
        var known = new Dictionary<string, string>();
        foreach (BaseStruct element in old) known[element.Key] = FieldJson.WriteObject(element);
        foreach (BaseStruct element in present)
            if (!known.Remove(element.Key, out var text) || text != FieldJson.WriteObject(element)) yield return element;
        foreach (BaseStruct element in old)
        {
            if (!known.ContainsKey(element.Key)) continue;
            element.StatusCode = StatusCode.Delete;
            yield return element;
        }
    }
}
