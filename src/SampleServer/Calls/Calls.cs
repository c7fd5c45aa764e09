using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;

namespace Tivane.SampleServer;

/// <summary>Answers the game's calls, one after the other: nobody else owns any player's state meanwhile.</summary>
internal sealed class Calls(GameServerOptions options, ServerClock clock, Master master, Switches switches) : IDisposable
{
    private static readonly Dictionary<string, (Endpoint Endpoint, PathAttribute Path)> endpoints =
        (from endpoint in Endpoint.All from path in endpoint.Paths select (endpoint, path)).ToDictionary(entry => entry.path.Path);

    private readonly Database database = new(options.StateFolder);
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
            catch (DamagedException damage)
            {
                Console.Error.WriteLine($"{damage.Message} It is put aside, with all that belongs to it.");
                database.SetAside(damage.Whole);
                return damage.IsLoss ? Refuse(Refusal.ForLostProgress) : Answer(path, query, form);
            }
            catch (SqliteException exception) when (Database.IsOfStorage(exception))
            {
                Console.Error.WriteLine($"{path}: {exception.Message}");
                return Refuse(new(ErrorCode.StorageFull, exception.Message));
            }
            catch (Exception exception)
            {
                Console.Error.WriteLine($"{path}: {exception}");
                return Refuse(new(Refusal.Failure, "The server has failed."));
            }
        }
    }

    public APIStruct Refuse(Refusal refusal) =>
        Reply([new ErrorStruct { StatusCode = StatusCode.Error, ErrorCode = refusal.Code, Message = refusal.Message }]);

    public void Dispose()
    {
        // Not in the middle of a request.
        lock (answering) database.Dispose();
    }

    private APIStruct Find(string path, IQueryCollection query, IFormCollection form)
    {
        if (!endpoints.TryGetValue(path, out var found)) throw new Refusal(Refusal.Unknown, $"There is no call '{path}'.");
        var endpoint = found.Endpoint;
        var work = new Work(database);
        var userId = found.Path.IsOpen ? null : FindUser(work, query, form) ?? throw new Refusal(Refusal.Reload, "This login has ended.");
        var call = new Call(work, master, clock.Now, userId, form, query) { PreparedPlayer = switches.PreparedPlayer };
        var gifts = userId is null ? [] : switches.Gifts;
        foreach (var gift in gifts) gift.GiveTo(call.Player, master);
        var reply = endpoint.Run(call, Request(endpoint, form));
        var records = new List<BaseStruct>(call.Others);
        if (userId is not null && work.Changes().Count > 0) records.AddRange(Changes.Find(call.Before(database), call, reply));
        work.Save();
        switches.Forget(gifts, reply is LoginStruct ? call.PreparedPlayer : null);
        // The client takes the last of several records of the class that it waits for.
        return Reply([.. records, reply]);
    }

    /// <summary>Developers may play as anybody, if the server was started for that.</summary>
    private string? FindUser(Work work, IQueryCollection query, IFormCollection form) =>
        options.IsForDevelopers && uint.TryParse(form["user_id"], out var userId)
            ? $"{userId}"
            // A prepared player comes with a login, and takes the place of whoever plays.
            : switches.PreparedPlayer is null ? Accounts.FindUser(work, query["sess"].ToString()) : null;

    private static BaseStruct? Request(Endpoint endpoint, IFormCollection form)
    {
        if (endpoint.RequestType is not { } type) return null;
        try
        {
            var record = APIStruct.GetDeserializeAPIStruct(form["data"].ToString())?.GetStruct(0);
            if (record?.GetType() == type) return record;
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
