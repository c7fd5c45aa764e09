using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;

namespace Tivane.SampleServer;

/// <summary>Answers the game's calls, one after the other: nobody else owns any player's state meanwhile.</summary>
internal sealed class Calls(GameServerOptions options, ServerClock clock, Master master, Switches switches, FailureLog failures) : IDisposable
{
    /// <summary>Several methods share a path when each takes a record of its own.</summary>
    private static readonly ILookup<string, (Endpoint Endpoint, PathAttribute Path)> endpoints =
        (from endpoint in Endpoint.All from path in endpoint.Paths select (endpoint, path)).ToLookup(entry => entry.path.Path);

    private readonly Database database = Open(options.StateFolder, master, clock.Now);
    private readonly Lock answering = new();

    public APIStruct Answer(string path, IQueryCollection query, IFormCollection form)
    {
        lock (answering)
        {
            try
            {
                return RunPastDamage(path, query, form);
            }
            catch (Refusal refusal)
            {
                return Refuse(refusal);
            }
            catch (SqliteException exception) when (Database.IsOfStorage(exception))
            {
                Console.Error.WriteLine($"{path}: {exception.Message}");
                return Refuse(new(ErrorCode.StorageFull, exception.Message));
            }
            catch (Exception exception)
            {
                failures.Add(path, exception);
                return Refuse(new(Refusal.Failure, "The server has failed."));
            }
        }
    }

    /// <summary>For the test store, whose books lie beside the players' state.</summary>
    /// <returns>Nothing for a question that there isn't.</returns>
    public StoreReply? AnswerStore(string question, StoreRequest request)
    {
        lock (answering)
        {
            try
            {
                var work = new Work(database);
                var reply = new StoreBooks(work, master).Answer(question, request);
                work.Save();
                return reply;
            }
            catch (DamagedException damage)
            {
                database.SetAside(damage.Whole);
                return AnswerStore(question, request);
            }
        }
    }

    public APIStruct Refuse(Refusal refusal) =>
        Reply([new ErrorStruct { StatusCode = StatusCode.Error, ErrorCode = refusal.Code, Message = refusal.Message }]);

    /// <summary>The request's record comes back with what has become of it.</summary>
    public APIStruct TurnDown(IFormCollection form, StatusCode outcome)
    {
        if (ReadRequest(form) is not { } request) return Refuse(new(Refusal.Unknown, "This call brings no record that could come back."));
        request.StatusCode = outcome;
        return Reply([request]);
    }

    public void Dispose()
    {
        // Not in the middle of a request.
        lock (answering) database.Dispose();
    }

    private static Database Open(string folder, Master master, long now)
    {
        var database = new Database(folder);
        try
        {
            FormerForms.Renew(database, master, now);
            return database;
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }

    private APIStruct RunPastDamage(string path, IQueryCollection query, IFormCollection form)
    {
        try
        {
            return Run(path, query, form);
        }
        catch (DamagedException damage)
        {
            Console.Error.WriteLine($"{damage.Message} It is put aside, with all that belongs to it.");
            database.SetAside(damage.Whole);
            if (damage.Owner is { } userId) BeginAnew(userId);
            return damage.IsOfLogin ? Refuse(Refusal.ForLostProgress) : RunPastDamage(path, query, form);
        }
    }

    private APIStruct Run(string path, IQueryCollection query, IFormCollection form)
    {
        var found = endpoints[path].ToArray();
        if (found.Length == 0) throw new Refusal(Refusal.Unknown, $"There is no call '{path}'.");
        var request = found[0].Endpoint.RequestType is null ? null : ReadRequest(form);
        var work = new Work(database);
        var userId = found[0].Path.IsOpen
            ? null
            : FindUser(work, query, form) ?? throw new Refusal(Refusal.Reload, "This login has ended.");
        if (Array.Find(found, entry => entry.Endpoint.RequestType == request?.GetType()).Endpoint is not { } endpoint)
        {
            var wanted = string.Join(" or a ", found.Select(static entry => entry.Endpoint.RequestType!.Name));
            throw new Refusal(Refusal.Unknown, $"This call takes a {wanted}.");
        }
        var call = new Call(work, master, clock.Now, userId, form, query)
        {
            PreparedPlayer = switches.PreparedPlayer,
            Failures = failures,
            Chance = options.Chance,
            ComingCards = switches.ComingCards,
        };
        if (userId is not null)
        {
            var presence = call.Player.Of<Presence>();
            if (presence.HasLostAll)
            {
                presence.HasLostAll = false;
                work.Save();
                throw Refusal.ForLostProgress;
            }
            presence.MarkOnline(call.Now);
            call.Player.Of<Tidings>().ConfirmDeliveryByRequest(call.Now);
            call.Player.Of<Belongings>().SwitchEventMonth(master, call.Now);
        }
        var gifts = userId is null ? [] : switches.Gifts;
        foreach (var gift in gifts) gift.GiveTo(call.Player, master);
        var reply = endpoint.Run(call, request);
        var records = new List<BaseStruct>(call.AddedRecords);
        if (userId is not null && work.Changes().Count > 0) records.AddRange(Changes.Find(call.Before(database), call, reply));
        work.Save();
        switches.Forget(gifts, reply is LoginStruct ? call.PreparedPlayer : null);
        // The client takes the last of several records of the class that it waits for.
        return Reply([.. records, reply]);
    }

    /// <summary>
    /// Gives a player whose state was damaged that of a new one. He is told with his own next request, because another player's may have found the damage.
    /// </summary>
    private void BeginAnew(string userId)
    {
        var work = new Work(database);
        var player = new Player(userId, work, master, clock.Now);
        Accounts.Welcome(player);
        player.Of<Presence>().HasLostAll = true;
        work.Save();
    }

    /// <summary>Developers may play as anybody, if the server was started for that.</summary>
    private string? FindUser(Work work, IQueryCollection query, IFormCollection form) =>
        options.IsForDevelopers && uint.TryParse(form["user_id"], out var userId) ? $"{userId}"
        // A prepared player comes with the next login: a client that is logged in has to log in again.
        : switches.PreparedPlayer is not null ? null
        : Accounts.FindUser(work, query["sess"].ToString());

    /// <summary>None when it can't be read.</summary>
    private static BaseStruct? ReadRequest(IFormCollection form)
    {
        try
        {
            return APIStruct.GetDeserializeAPIStruct(form["data"].ToString())?.GetStruct(0);
        }
        catch (System.Text.Json.JsonException)
        {
            return null;
        }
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
