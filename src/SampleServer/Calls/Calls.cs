using Microsoft.AspNetCore.Http;

namespace Tivane.SampleServer;

/// <summary>Answers the game's calls, one after the other: nobody else owns any player's state meanwhile.</summary>
internal sealed class Calls(GameServerOptions options, ServerClock clock) : IDisposable
{
    private static readonly Dictionary<string, (Endpoint Endpoint, bool IsOpen)> endpoints =
        Endpoint.All.SelectMany(endpoint => endpoint.Paths.Select(path => (path, endpoint))).ToDictionary(entry => entry.path.Path, entry => (entry.endpoint, entry.path.IsOpen));

    private readonly Database database = new(options.StateFolder);
    private readonly Master master = new(Path.Combine(options.ContentFolder, "Server"));
    private readonly Lock answering = new();

    public APIStruct Answer(string path, IQueryCollection query, IFormCollection form)
    {
        lock (answering)
        {
            try
            {
                return Find(path, query, form);
            }
            catch (Refusal refusal)
            {
                return Refuse(refusal);
            }
            catch (Exception exception)
            {
                Console.Error.WriteLine($"{path}: {exception}");
                return Refuse(new(Refusal.Failure, "The server has failed."));
            }
        }
    }

    public APIStruct Refuse(Refusal refusal) => Reply([new ErrorStruct { StatusCode = StatusCode.Error, ErrorCode = refusal.Code, Message = refusal.Message }]);

    public void Dispose()
    {
        // Not in the middle of a request.
        lock (answering) database.Dispose();
    }

    private APIStruct Find(string path, IQueryCollection query, IFormCollection form)
    {
        if (!endpoints.TryGetValue(path, out var found)) throw new Refusal(Refusal.Unknown, $"There is no call '{path}'.");
        var (endpoint, isOpen) = found;
        var work = new Work(database);
        var userId = isOpen ? null : Accounts.FindUser(work, query["sess"].ToString()) ?? throw new Refusal(Refusal.Reload, "This login has ended.");
        var call = new Call(work, master, clock.Now, userId, form, query);
        var reply = endpoint.Run(call, Request(endpoint, form));
        var records = new List<BaseStruct>(call.Others);
        if (userId is not null && work.Changes().Count > 0) records.AddRange(Changes.Find(call.Before(database), call, reply));
        work.Save();
        // The client takes the last of several records of the class that it waits for.
        return Reply([.. records, reply]);
    }

    private static BaseStruct? Request(Endpoint endpoint, IFormCollection form)
    {
        if (endpoint.RequestType is not { } type) return null;
        try
        {
            if (APIStruct.GetDeserializeAPIStruct(form["data"].ToString())?.GetStruct(0) is { } record && record.GetType() == type) return record;
        }
        catch (System.Text.Json.JsonException)
        {
            // It is told below, like one of another kind.
        }
        throw new Refusal(Refusal.Unknown, $"This call takes a {type.Name}.");
    }

    private APIStruct Reply(IReadOnlyList<BaseStruct> records)
    {
        var envelope = new APIStruct { CurrentTime = clock.Now };
        foreach (var record in records)
        {
            MarkAsGood(record);
            if (record is BaseList list)
                foreach (BaseStruct element in list) MarkAsGood(element);
            envelope.SetStruct(record);
        }
        return envelope;
    }

    private static void MarkAsGood(BaseStruct record)
    {
        if (record.StatusCode == 0) record.StatusCode = StatusCode.OK;
    }
}
