using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tivane.SampleServer;

/// <summary>Documents that were kept in another form, which is the present one after <see cref="Renew"/>.</summary>
internal static class FormerForms
{
    /// <summary>By the class of the document: what only the old form has in it, and how it becomes the new one.</summary>
    private static readonly Dictionary<Type, (string Mark, Action<JsonObject> Change)> changes = new()
    {
        [typeof(CountedDeeds)] = ("LastAt", static deeds => ForEach(deeds["Tallies"], static tally =>
        {
            var at = TakeTime(tally, "LastAt");
            tally["Months"] = Turn(Calendar.MonthOf(at), Take(tally, "ThisMonth"));
            tally["Weeks"] = Turn(Calendar.WeekOf(at), Take(tally, "ThisWeek"));
            tally["Days"] = Turn(Calendar.DayOf(at), Take(tally, "Today"));
        })),
        [typeof(EventPoints)] = ("Totals", static points => points["Months"] = Turn(TakeTime(points, "LastAt") is > 0 and var at ? Calendar.MonthOf(at) : EventPoints.SomeMonth, Take(points, "Totals"))),
        [typeof(ReceivedMissions)] = ("\"Missions\"", static received => (received["Single"], received["Whole"]) = (Turns(Take(received, "Missions")), Turns(Take(received, "Groups")))),
        [typeof(Spending)] = ("LastAt", static spending => spending["Months"] = Turn(Calendar.MonthOf(TakeTime(spending, "LastAt")), Take(spending, "InMonth"))),
        [typeof(MedalPurchases)] = ("LastAt", static purchases => ForEach(purchases["Bought"], static bought => bought["Days"] = Turn(Calendar.DayOf(TakeTime(bought, "LastAt")), Take(bought, "Today")))),
        [typeof(OfferBoard)] = ("NextAt", static board =>
        {
            var seen = board["Waiting"]!.AsArray().Select(static offer => offer!.AsObject()).Where(static offer => TakeTime(offer, "ToldAt") > 0).Select(static offer => int.Parse((string)offer["Id"]!, CultureInfo.InvariantCulture)).DefaultIfEmpty().Max();
            (board["Since"], board["Seen"]) = (new JsonArray(TakeTime(board, "NextAt") - 2 * 60 * 60), Turn(0, seen));
        }),
        [typeof(Appearances)] = ("Today", static appearances =>
        {
            var at = TakeTime(appearances, "CountedAt");
            (appearances["Days"], appearances["Counted"]) = (Turn(Calendar.DayOf(at), Take(appearances, "Today")), Turn(at, at));
        }),
        [typeof(Acquaintances)] = ("Since", static acquaintances => ForEach(acquaintances["Players"], static one => one["At"] = TakeTime(one, "Since") is > 0 and var since ? new JsonArray(since) : [])),
        [typeof(Belongings)] = ("\"Ended\"", static belongings => belongings["OfOtherMonths"] = Turn(((long?)belongings["EventMonth"] ?? 0) - 1, Take(belongings, "Ended"))),
    };

    /// <exception cref="JsonException">It is in no form that there has ever been.</exception>
    public static string Renew(Type type, string text)
    {
        if (!changes.TryGetValue(type, out var former) || !text.Contains(former.Mark, StringComparison.Ordinal)) return text;
        try
        {
            var document = JsonNode.Parse(text)!.AsObject();
            former.Change(document);
            return document.ToJsonString();
        }
        catch (Exception exception) when (exception is InvalidOperationException or FormatException or OverflowException or ArgumentException or NullReferenceException)
        {
            throw new JsonException(exception.Message, exception);
        }
    }

    private static JsonNode? Take(JsonObject part, string field) => part.Remove(field, out var value) ? value : null;

    private static long TakeTime(JsonObject part, string field) => (long?)Take(part, field) ?? 0;

    private static JsonObject Turn(long turn, JsonNode? value) => value is null ? [] : new() { [$"{turn}"] = value };

    private static JsonObject Turns(JsonNode? received) => new(received!.AsObject().Select(static entry => KeyValuePair.Create(entry.Key, (JsonNode?)Turn((long)entry.Value!, true))));

    private static void ForEach(JsonNode? parts, Action<JsonObject> change)
    {
        foreach (var (_, part) in parts!.AsObject()) change(part!.AsObject());
    }
}
