using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;

namespace Tivane.SampleServer;

/// <summary>Executes the game's calls one after the other, so that two requests never change the same player's state at once.</summary>
internal sealed class Calls(GameServerOptions options, ServerClock clock, Master master, Switches switches, FailureLog failures) : IDisposable
{
    /// <summary>The methods that can be called, by path. Several methods may share a path if each takes a different record.</summary>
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
                return RunDespiteDamage(path, query, form);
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
                return Refuse(new(Refusal.Failure, "An exception occurred in the server. Its log says more."));
            }
        }
    }

    /// <summary>Executes a request to the test store. Its payments are saved in the same database as the players' state.</summary>
    /// <returns>Null if the store has no function of this name.</returns>
    public StoreReply? AnswerStore(string function, StoreRequest request)
    {
        lock (answering)
        {
            try
            {
                var work = new Work(database);
                var reply = new StoreBooks(work, master).Answer(function, request);
                work.Save();
                return reply;
            }
            catch (DamagedException damage)
            {
                // The store only reads payments, which belong to no player's state. So no player has to be reset here, unlike in RunDespiteDamage.
                database.SetAside(damage.KeyToSetAside);
                return AnswerStore(function, request);
            }
        }
    }

    public APIStruct Refuse(Refusal refusal) =>
        Reply([new ErrorStruct { StatusCode = StatusCode.Error, ErrorCode = refusal.Code, Message = refusal.Message }]);

    /// <summary>Returns the request's own record with the given status code, without executing the call. Used by the switch "refuse".</summary>
    public APIStruct ReplyWithStatus(IFormCollection form, StatusCode outcome)
    {
        if (ReadRequest(form)?.GetStruct(0) is not { } request) return Refuse(new(Refusal.Unknown, "The request contains no record that could be returned."));
        request.StatusCode = outcome;
        return Reply([request]);
    }

    public void Dispose()
    {
        // Waits for the lock, so that the database isn't closed in the middle of a request.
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

    private APIStruct RunDespiteDamage(string path, IQueryCollection query, IFormCollection form)
    {
        try
        {
            return Run(path, query, form);
        }
        catch (DamagedException damage)
        {
            Console.Error.WriteLine($"{damage.Message} It is put aside, with all that belongs to it.");
            database.SetAside(damage.KeyToSetAside);
            if (damage.Owner is { } userId) ResetPlayer(userId);
            return damage.IsOfLogin ? Refuse(Refusal.ForLostProgress) : RunDespiteDamage(path, query, form);
        }
    }

    private APIStruct Run(string path, IQueryCollection query, IFormCollection form)
    {
        var found = endpoints[path].ToArray();
        if (found.Length == 0) throw new Refusal(Refusal.Unknown, $"There is no call '{path}'.");
        var envelope = found[0].Endpoint.RequestType is null ? null : ReadRequest(form);
        var request = envelope?.GetStruct(0);
        var work = new Work(database);
        var userId = found[0].Path.NeedsNoLogin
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
            Random = options.Random,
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
        var last = endpoint.IsRepeatedByClient ? call.Player.Of<LastReply>() : null;
        if (last is not null && last.Request == envelope!.Guid)
        {
            last.Reply.CurrentTime = clock.Now;
            return last.Reply;
        }
        var gifts = userId is null ? [] : switches.Gifts;
        foreach (var gift in gifts) gift.GiveTo(call.Player, master);
        var reply = endpoint.Run(call, request);
        var records = new List<BaseStruct>(call.AddedRecords);
        if (userId is not null && work.Changes().Count > 0) records.AddRange(Changes.Find(call.Before(database), call, reply));
        // If a reply contains several records of the class that the client waits for, the client uses the last one.
        var answer = Reply([.. records, reply]);
        if (last is not null) (last.Request, last.Reply) = (envelope!.Guid, answer);
        work.Save();
        switches.Forget(gifts, reply is LoginStruct ? call.PreparedPlayer : null);
        return answer;
    }

    /// <summary>
    /// Resets a player whose state was damaged to that of a new player. The player gets the message with their own next request, because the damage
    /// may have been found during a request of another player.
    /// </summary>
    private void ResetPlayer(string userId)
    {
        var work = new Work(database);
        var player = new Player(userId, work, master, clock.Now);
        Accounts.BeginTutorial(player);
        player.Of<Presence>().HasLostAll = true;
        work.Save();
    }

    /// <summary>
    /// Returns the id of the user who sent the request, or null if the login is not valid. If the server was started for developers, they can play as
    /// any user by sending the id.
    /// </summary>
    private string? FindUser(Work work, IQueryCollection query, IFormCollection form) =>
        options.AllowsAdmin && uint.TryParse(form["user_id"], out var userId) ? $"{userId}"
        // A prepared player is assigned at login. So as long as one waits, all sessions count as invalid, and a client that is logged in has to log
        // in again.
        : switches.PreparedPlayer is not null ? null
        : Accounts.FindUser(work, query["sess"].ToString());

    /// <summary>Returns null if the request's envelope can't be parsed.</summary>
    private static APIStruct? ReadRequest(IFormCollection form)
    {
        try
        {
            return APIStruct.GetDeserializeAPIStruct(form["data"].ToString());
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
