using System.Globalization;
using System.Text.Json.Nodes;

namespace Tivane.SampleServer;

/// <summary>
/// Converts the saved state of all players to the current format when the server opens the database, so that all other code only has to read that
/// format. Each migration leads from one version to the next and is named after the old format. The oldest ones can be deleted when no player has
/// such state any more.
/// </summary>
internal static class FormerForms
{
    /// <summary>Id of the event that was the only one for a long time.</summary>
    private const string FirstEvent = "800000001";

    /// <summary>
    /// The migrations, with the version from which each starts. State that is older than the version numbers has version 0, but may already be partly
    /// converted. So the migrations up to version 14 check whether there is anything to do.
    /// </summary>
    private static readonly (int From, Action<FormerPlayer> Step)[] steps =
    [
        (0, RequestsWereAList),
        (1, DrinksWereBelongings),
        (2, CardsHadLevels),
        (3, EventPointsHadNoMonth),
        (4, DeedsHadALastMoment),
        (5, PaymentsHadALastMoment),
        (6, PurchasesHadALastMoment),
        (7, AppearancesHadALastDay),
        (8, MissionsHadALastTurn),
        (9, EventItemsHadALastMonth),
        (10, AcquaintancesHadOneMoment),
        (11, OffersHadASeenTime),
        (12, SongsRequiredNoRank),
        (13, StoriesRequiredLess),
        (14, RewardsWereComputedFromPoints),
        (15, AppearancesWereCountedAhead),
        (16, DocumentsHadNoCopies),
        (17, OneEventWasKnown),
    ];

    /// <summary>Version number of the current format of the saved state.</summary>
    public static int Present => steps[^1].From + 1;

    /// <summary>Converts all players and saves the new version number, both in one transaction.</summary>
    public static void Renew(Database database, Master master, long now)
    {
        if (database.Version >= Present) return;
        var documents = database.ReadAll();
        // Writes even unchanged documents, because older versions of the game kept them in another table.
        List<(string, string?)> changes = [.. documents];
        foreach (var parts in documents.Where(static document => document.Key.StartsWith("player/", StringComparison.Ordinal))
            .GroupBy(static document => document.Key[..(document.Key.LastIndexOf('/') + 1)]))
        {
            var player = new FormerPlayer(parts.ToDictionary(part => part.Key[parts.Key.Length..], static part => part.Text), master, now);
            foreach (var (from, step) in steps)
                if (from >= database.Version) player.Apply(step);
            changes.AddRange(player.Changes.Select(change => (parts.Key + change.Part, change.Text)));
        }
        database.Write(changes, Present);
    }

    /// <summary>
    /// Sent friend requests were only a list of ids, and the other players never replied. Now they are stored with their time among the player's
    /// acquaintances.
    /// </summary>
    private static void RequestsWereAList(FormerPlayer player)
    {
        var sent = player["SentRequests"]?["Players"]?.AsArray() ?? [];
        player["SentRequests"] = null;
        if (sent.Count == 0) return;
        var atFirst = player.Master.Of<OtherPlayer>().Where(static other => other.AtFirst != FriendType.NotFriend);
        var acquaintances = player["Acquaintances"]
            ??= new() { ["Players"] = new JsonObject(atFirst.Select(static other => KeyValuePair.Create(other.PlayerId, Known(other.AtFirst, 0)))) };
        var players = acquaintances["Players"]!;
        foreach (var id in sent.Select(static id => (string)id!))
            if (players[id] is not { } known) players[id] = Known(FriendType.SendingFriendRequest, player.Now);
            else if ((int)known["Type"]! == (int)FriendType.PendingFriendRequest) known["Type"] = (int)FriendType.Friend;

        static JsonNode? Known(FriendType type, long since) => new JsonObject { ["Type"] = (int)type, ["Since"] = since };
    }

    /// <summary>
    /// Drinks were stored like other items, and players couldn't use them. Now they are in the present box: one by one or, if the player has many, in
    /// ten larger presents at most.
    /// </summary>
    private static void DrinksWereBelongings(FormerPlayer player)
    {
        const int MostCrates = 10;
        if (player["Belongings"]?["Quantities"] is not JsonObject quantities) return;
        foreach (var drink in player.Master.Of<Item>().Where(static item => item.Category == ItemCategory.Stmina))
        {
            var left = (int?)Take(quantities, drink.ItemId) ?? 0;
            for (var crates = MostCrates; left > 0; crates--)
            {
                var part = (left + crates - 1) / crates;
                Put(player["PresentBox"] ??= FirstBox(), new(drink.ItemId, part), player.Master.TextOf("PresentBox015"), ConstList.MAX_UNIX_TIME);
                left -= part;
            }
        }

        // Creates the present box of a player who has never opened it, with the presents that new players get.
        JsonObject FirstBox()
        {
            var (box, firstDay) = (new JsonObject(), (long?)player["FirstDay"]?["At"] ?? player.Now);
            foreach (var row in player.Master.Of<FirstPresent>())
            {
                var endsAt = row.Minutes > 0 ? firstDay + row.Minutes * 60 : ConstList.MAX_UNIX_TIME;
                if (endsAt > player.Now) Put(box, row.Goods, row.Words, endsAt);
            }
            return box;
        }

        void Put(JsonObject box, Gift gift, string words, long endsAt)
        {
            var id = ((int?)box["LastId"] ?? 0) + 1;
            box["LastId"] = id;
            var present = new JsonObject { ["Id"] = $"{id}", ["Words"] = words, ["At"] = player.Now, ["EndsAt"] = endsAt };
            present["Gift"] = new JsonObject { ["Id"] = gift.Id, ["Quantity"] = gift.Quantity };
            ListIn(box, "Waiting").Add((JsonNode)present);
        }
    }

    /// <summary>
    /// Cards had levels instead of training boards. Each level now opens a square of the card's board, and every tenth level a story. The skill level
    /// and the form stay: a card in its first form isn't enhanced, because the player may need it as a copy for enhancing another card. Also stores
    /// which forms of cards the player has had.
    /// </summary>
    private static void CardsHadLevels(FormerPlayer player)
    {
        const int LevelOfStory = 10;
        if (player["CardBox"] is not { } box) return;
        foreach (var copies in CardsIn(box).GroupBy(static card => (string)card["CardId"]!).ToList())
        {
            var squares = player.Master.Of<Card>().Find(copies.Key) is null ? [] : player.Master.BoardOf(copies.Key).Squares;
            var byId = squares.ToDictionary(static square => square.Id);
            foreach (var card in copies)
            {
                var (level, skillLevel) = ((int?)Take(card, "Level") ?? 0, (int?)Take(card, "SkillLevel") ?? 1);
                var isEnhanced = (bool?)Take(card, "IsEnhanced") ?? false;
                var open = squares.Where(square => isEnhanced || WayTo(square).All(static step => step.Row.Kind != TrainingBoardNodeType.Enhance)).ToList();
                var trained = open.Take(level).Concat(Some(TrainingBoardNodeType.SkillLevel, skillLevel - 1))
                    .Concat(Some(TrainingBoardNodeType.Enhance, 1)).Concat(Some(TrainingBoardNodeType.Scenario, level / LevelOfStory));
                foreach (var square in trained.SelectMany(WayTo).Distinct())
                {
                    AddTo(card, "Squares", square.Id);
                    if (square.ScenarioId.Length == 0) continue;
                    AddTo(box, "FoundStories", square.ScenarioId);
                    // As in normal training, a story is unlocked for all copies of the card.
                    foreach (var copy in copies) AddTo(copy, "Squares", square.Id);
                }

                IEnumerable<TrainingBoard.Square> Some(TrainingBoardNodeType kind, int count) => open.Where(square => square.Row.Kind == kind).Take(count);
            }
            var opened = copies.SelectMany(static card => ListIn(card, "Squares")).Select(static id => (string)id!).ToHashSet();
            var forms = squares.Where(square => square.SecondForm.Length > 0 && opened.Contains(square.Id)).Select(static square => square.SecondForm);
            if (squares.Count > 0) AddTo(box, "Forms", [copies.Key, .. forms]);

            IEnumerable<TrainingBoard.Square> WayTo(TrainingBoard.Square square)
            {
                for (var step = square; step is not null; step = byId.GetValueOrDefault(step.Row.ParentId)) yield return step;
            }
        }
    }

    /// <summary>
    /// Event points were stored without their month. Before event points existed, an event's stories were unlocked day by day. Which ones a player
    /// could read then isn't known, so players who began before today keep all of them. The others keep the stories that they have read or have
    /// enough points for.
    /// </summary>
    private static void EventPointsHadNoMonth(FormerPlayer player)
    {
        var (points, totals, at) = (player["EventPoints"], default(JsonNode), 0L);
        if (points is not null) (totals, at) = (Take(points, "Totals"), TakeTime(points, "LastAt"));
        // The oldest event points have no time (LastAt), so at is 0. They, too, are from the time when stories were unlocked by the day.
        var isFromBefore = points is null || totals is not null && at == 0;
        var couldRead = isFromBefore && Calendar.DayOf((long?)player["FirstDay"]?["At"] ?? player.Now) < Calendar.DayOf(player.Now);
        var read = player["ReadStories"] is { } stories ? IdsIn(stories, "Ids") : [];
        var earned = player.Master.Of<EventStory>().Where(story => story.EventId == FirstEvent && story.RequiredPoint > 0 && (couldRead || read.Contains(story.ScenarioId)
            || isFromBefore && story.RequiredPoint <= ((int?)totals?[story.EventId] ?? 0))).Select(static story => story.ScenarioId).ToList();
        if (earned.Count > 0) AddTo(player["EventPoints"] ??= [], "Stories", earned);
        if (totals is not null) points!["Months"] = ForPeriod(Calendar.MonthOf(at > 0 ? at : player.Now), totals);
    }

    /// <summary>
    /// How often players had done something was stored only for one month, week and day, those of the last time. Now each month, week and day has an
    /// entry with its number.
    /// </summary>
    private static void DeedsHadALastMoment(FormerPlayer player) => ForEach(player["CountedDeeds"]?["Tallies"], "LastAt", static (tally, at) =>
    {
        tally["Months"] = ForPeriod(Calendar.MonthOf(at), Take(tally, "ThisMonth"));
        tally["Weeks"] = ForPeriod(Calendar.WeekOf(at), Take(tally, "ThisWeek"));
        tally["Days"] = ForPeriod(Calendar.DayOf(at), Take(tally, "Today"));
    });

    private static void PaymentsHadALastMoment(FormerPlayer player)
    {
        if (player["Spending"] is { } spending && spending.ContainsKey("LastAt"))
            spending["Months"] = ForPeriod(Calendar.MonthOf(TakeTime(spending, "LastAt")), Take(spending, "InMonth"));
    }

    private static void PurchasesHadALastMoment(FormerPlayer player) =>
        ForEach(player["MedalPurchases"]?["Bought"], "LastAt", static (bought, at) => bought["Days"] = ForPeriod(Calendar.DayOf(at), Take(bought, "Today")));

    private static void AppearancesHadALastDay(FormerPlayer player)
    {
        if (player["Appearances"] is not { } appearances || !appearances.ContainsKey("CountedAt")) return;
        var at = TakeTime(appearances, "CountedAt");
        (appearances["Days"], appearances["Counted"]) = (ForPeriod(Calendar.DayOf(at), Take(appearances, "Today")), ForPeriod(at, at));
    }

    /// <summary>
    /// For received missions, only the last month or week in which they were received was stored. Now each of these months or weeks has an entry.
    /// </summary>
    private static void MissionsHadALastTurn(FormerPlayer player)
    {
        if (player["ReceivedMissions"] is not { } received || !received.ContainsKey("Missions")) return;
        (received["Single"], received["Whole"]) = (ForPeriods(Take(received, "Missions")), ForPeriods(Take(received, "Groups")));

        static JsonObject ForPeriods(JsonNode? periods) =>
            new(periods!.AsObject().Select(static entry => KeyValuePair.Create(entry.Key, (JsonNode?)ForPeriod((long)entry.Value!, true))));
    }

    /// <summary>
    /// Items of ended events were stored only for the month before EventMonth (Ended). Now they are stored for each month, by its number.
    /// </summary>
    private static void EventItemsHadALastMonth(FormerPlayer player)
    {
        if (player["Belongings"] is { } belongings && belongings.ContainsKey("Ended"))
            belongings["OfOtherMonths"] = ForPeriod(((long?)belongings["EventMonth"] ?? 0) - 1, Take(belongings, "Ended"));
    }

    /// <summary>
    /// The time at which a friend request was sent or accepted was a single value (Since). Now it is a list (At), because the device's clock may be
    /// set back.
    /// </summary>
    private static void AcquaintancesHadOneMoment(FormerPlayer player) =>
        ForEach(player["Acquaintances"]?["Players"], "Since", static (one, since) => one["At"] = since > 0 ? new JsonArray(since) : []);

    /// <summary>
    /// The board of offers stored when the next offer arrives (NextAt) and when the player saw each offer (ToldAt). Now it stores when the waiting
    /// time of two hours for the next offer began (Since), and the highest number of an offer that the player has seen (Seen). The day on which they
    /// saw it isn't known, so it is stored under day 0.
    /// </summary>
    private static void OffersHadASeenTime(FormerPlayer player)
    {
        const int SecondsBetween = 2 * 60 * 60;
        if (player["OfferBoard"] is not { } board || !board.ContainsKey("NextAt")) return;
        var told = board["Waiting"]!.AsArray().Select(static offer => offer!.AsObject()).Where(static offer => TakeTime(offer, "ToldAt") > 0);
        var seen = told.Select(static offer => int.Parse((string)offer["Id"]!, CultureInfo.InvariantCulture)).DefaultIfEmpty().Max();
        (board["Since"], board["Seen"]) = (new JsonArray(TakeTime(board, "NextAt") - SecondsBetween), ForPeriod(0, seen));
    }

    /// <summary>
    /// The song 610000006 now requires a rank. Earlier players can still play it: OpenBefore lists the songs that stay unlocked for them.
    /// </summary>
    private static void SongsRequiredNoRank(FormerPlayer player)
    {
        if (player["MusicRecords"] is { } records) records["OpenBefore"] ??= new JsonArray("610000006");
    }

    /// <summary>
    /// Some stories now require more than before. Those that earlier players could already read stay unlocked for them: OpenBefore lists these
    /// stories.
    /// </summary>
    private static void StoriesRequiredLess(FormerPlayer player)
    {
        if (player["ReadStories"] is not { } stories || stories["OpenBefore"] is not null) return;
        var (master, read) = (player.Master, IdsIn(stories, "Ids"));
        var cards = player["CardBox"] is { } box ? CardsIn(box).Select(static card => (string)card["CardId"]!).ToHashSet() : [];
        AddTo(stories, "OpenBefore",
        [
            .. master.Of<SideStory>().Where(static story => story.ScenarioNo == 1).Select(static story => story.ScenarioId),
            .. master.Of<SecretStory>().Where(story => !story.IsOnBoard && cards.Contains(story.CardId)).Select(static story => story.ScenarioId),
            .. master.Of<Scenario>().Where(static story => story.ScenarioNo > 0).SkipWhile(story => read.Contains(story.ScenarioId)).Take(1)
                .Where(static story => story.Rank > 0).Select(static story => story.ScenarioId),
        ]);
    }

    /// <summary>
    /// Which event rewards a player had received was computed from their points, with the required points of that time. Now the received rewards are
    /// stored.
    /// </summary>
    private static void RewardsWereComputedFromPoints(FormerPlayer player)
    {
        // The event points that each reward required when this format was in use.
        int[] required = [150, 300, 600, 1000, 1500, 2200, 3000, 4000, 5500, 8000];
        if (player["GivenRewards"] is not null || player["EventPoints"]?["Months"] is not JsonObject months) return;
        player["GivenRewards"] = new() { ["Months"] = new JsonObject(months.Select(month => KeyValuePair.Create(month.Key, Given(month.Value!.AsObject())))) };

        JsonNode? Given(JsonObject points)
        {
            var most = points.Select(static entry => (int)entry.Value!).DefaultIfEmpty().Max();
            return new JsonArray([.. Enumerable.Range(1, required.Count(points => points <= most)).Select(static id => JsonValue.Create(id))]);
        }
    }

    /// <summary>
    /// In the state "Appearances", "Counted" had the start and end of each counted period, and "OnStage" a list of times. Now "Counted" has only the
    /// ends, and "OnStage" a number for each day.
    /// </summary>
    private static void AppearancesWereCountedAhead(FormerPlayer player)
    {
        if (player["Appearances"] is not { } appearances || appearances["Counted"] is not JsonObject counted) return;
        appearances["Counted"] = new JsonArray([.. counted.Select(static entry => entry.Value!.DeepClone())]);
        appearances["OnStage"] = new JsonObject(ListIn(appearances, "OnStage").GroupBy(static at => Calendar.DayOf((long)at!))
            .Select(static day => KeyValuePair.Create($"{day.Key}", (JsonNode?)day.Count())));
    }

    /// <summary>
    /// Changes nothing: <see cref="Renew"/> writes each document into both tables of the database in any case. The new version number only keeps
    /// older versions of the game from opening a database in which they would find no documents.
    /// </summary>
    private static void DocumentsHadNoCopies(FormerPlayer player)
    {
    }

    /// <summary>
    /// There was only one event, so whether the player knew it was a single value (IsKnown). Now it is a list of events.
    /// </summary>
    private static void OneEventWasKnown(FormerPlayer player)
    {
        if (player["EventNews"] is { } news && (bool?)Take(news, "IsKnown") == true) news["Known"] = new JsonArray(FirstEvent);
    }

    private static JsonNode? Take(JsonObject part, string field) => part.Remove(field, out var value) ? value : null;

    private static long TakeTime(JsonObject part, string field) => (long?)Take(part, field) ?? 0;

    /// <summary>
    /// Calls <paramref name="change"/> for each entry that still has the old field <paramref name="time"/>, with the time that it contained.
    /// </summary>
    private static void ForEach(JsonNode? entries, string time, Action<JsonObject, long> change)
    {
        foreach (var entry in (entries?.AsObject() ?? []).Select(static entry => entry.Value!.AsObject()))
            if (entry.ContainsKey(time)) change(entry, TakeTime(entry, time));
    }

    private static JsonObject ForPeriod(long period, JsonNode? value) => value is null ? [] : new() { [$"{period}"] = value };

    private static JsonArray ListIn(JsonObject part, string field) => (part[field] ??= new JsonArray()).AsArray();

    private static IEnumerable<JsonObject> CardsIn(JsonObject box) =>
        ListIn(box, "Cards").Concat(ListIn(box, "Waiting")).Select(static card => card!.AsObject());

    private static HashSet<string> IdsIn(JsonObject part, string field) => [.. ListIn(part, field).Select(static id => (string)id!)];

    private static void AddTo(JsonObject part, string field, params IEnumerable<string> ids)
    {
        foreach (var id in ids.Except(IdsIn(part, field))) ListIn(part, field).Add(id);
    }
}
