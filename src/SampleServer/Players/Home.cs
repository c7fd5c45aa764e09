namespace Tivane.SampleServer;

/// <summary>The calls of the home screen.</summary>
internal sealed class Home : Area
{
    /// <summary>The number of idols on the home screen.</summary>
    private const int IdolCount = 5;

    /// <summary>
    /// Number of the first greeting among an idol's lines, and how many greetings she has: enough for a different one each day of a month.
    /// </summary>
    private const int FirstGreeting = 101, Greetings = 30;

    /// <summary>Numbers of the lines that an idol says when the player taps her, one for each of her motions.</summary>
    private static readonly int[] tapLines = [13, 41, 42, 43];

    /// <summary>
    /// Returns what the home screen shows. The first call of a day gives the login bonuses. The call after a login gives the friend points for lives
    /// in which friends have used the player's favourite card. The greeting, with all this and the news, is repeated until a reply has arrived.
    /// </summary>
    [Path("home/collect")]
    public HomeStruct Collect(HomeStruct request)
    {
        With<LiveCalls>().RefundUnfinished();
        var favourite = Of<CardBox>().Favourite(Of<Profile>()).Trained(Master);
        var home = new HomeStruct
        {
            UserId = UserId,
            BannerList = new() { ListData = [.. Master.Of<BannerStruct>().Where(IsOpen).OrderBy(static banner => banner.DisplayOrder)] },
            MiniCharacterList = new() { ListData = [.. IdolsAtHome(favourite).Select(Show)] },
            LoginBonusList = new(),
            NotificationList = new(),
            IsCompletePanelMission = With<Missions>().IsComplete(MissionGroup.Beginner),
            // Players who haven't entered a birthday get one in the story menu, on the date of their first day, but no greeting for it.
            IsUserBirthday = Of<Profile>().BirthMonth > 0 && With<EventStories>().IsBirthday(),
        };
        // This call proves that the client has received the last reply. If that was lost, the client has logged in again, and the login has reset
        // OnTheWay, so that nothing is confirmed here.
        Of<Tidings>().ConfirmDelivery();
        for (var days = Of<Visits>().CountVisit(Now); days > 0; days--)
        {
            With<Deeds>().Count(Deed.Login);
            With<LoginBonuses>().Give(Of<Visits>().Days - days + 1);
            Of<Tidings>().Days++;
        }
        if (Of<Tidings>().Days > 0) AddGreeting(home, favourite.CharacterId);
        // Creating this state starts the count of lives with the player's favourite card, which has to begin at the very first visit. The client
        // shows them only after a login.
        var appearances = Of<Appearances>();
        if (request.IsLogin) AddAppearances(home, appearances);
        // The badges and the event stories change by time alone, so the client's copies may be outdated.
        Call.Add(With<Notices>().Collect());
        Call.Add(With<EventStories>().Collect());
        return home;
    }

    /// <summary>Whether a banner is shown now: that of an event only while the event runs, all others always.</summary>
    private bool IsOpen(BannerStruct banner) => banner.Type != BannerType.Event || With<Events>().IsOpen($"{banner.Value}");

    private void AddGreeting(HomeStruct home, string favourite)
    {
        var (visit, tidings) = (Of<Visits>().Days, Of<Tidings>());
        home.LoginBonusList = With<LoginBonuses>().Show(visit, tidings.Days);
        home.LoginVoiceId = Voices.Cue(favourite, FirstGreeting + (visit - 1) % Greetings);
        home.LoginText = "Line" + home.LoginVoiceId;
        if (home.IsUserBirthday && With<EventStories>().OfBirthday() is { } birthday)
            (home.UserBirthdayScenarioId, home.UserBirthdayScenarioTitle) = (birthday.ScenarioId, birthday.Title);
        // There is no announcement on the first day, because there is enough to see for a new player.
        (tidings.OnTheWay, tidings.SentAt) = (visit == 1 ? "" : With<Announcements>().AddNews(home), Now);
    }

    private void AddAppearances(HomeStruct home, Appearances appearances)
    {
        var (tidings, friends) = (Of<Tidings>(), With<Friends>().All(FriendType.Friend));
        var count = appearances.CountNew(Now, (from, until) => friends.Sum(friend => friend.CountVisits(from, until)));
        if (count > 0) Gift.Of(ItemCategory.FriendPoint, count * ConstList.USED_SUPPORTER_POINT, Master).GiveTo(Call.Player, Master);
        tidings.Appearances += count;
        if (tidings.Appearances == 0) return;
        (home.SupportCount, home.FriendPoint) = (tidings.Appearances, tidings.Appearances * ConstList.USED_SUPPORTER_POINT);
        (tidings.OnTheWay, tidings.SentAt) = (tidings.OnTheWay ?? "", Now);
    }

    /// <summary>
    /// Returns the cards of the idols on the home screen: the favourite, and others who change each day. Each idol wears the dress of a card that the
    /// player owns, a different one each day.
    /// </summary>
    private IEnumerable<TrainedCard> IdolsAtHome(TrainedCard favourite)
    {
        var day = (int)Calendar.DayOf(Now);
        var others = Of<CardBox>().Cards
            .Select(card => card.Trained(Master))
            .Where(card => card.CharacterId != favourite.CharacterId)
            .GroupBy(static card => card.CharacterId)
            .Select(static cards => cards.DistinctBy(static card => card.DressId).ToList())
            .ToList();
        return Enumerable.Range(day, Math.Min(IdolCount - 1, others.Count))
            .Select(turn => others[turn % others.Count])
            .Select(cards => cards[day % cards.Count])
            .Prepend(favourite);
    }

    private MiniCharacterStruct Show(TrainedCard card)
    {
        var motions = Master.Of<HomeIdol>()[card.CharacterId].TapMotions
            .Zip(tapLines, (motion, line) => Show(Master.Of<TapMotion>()[motion], Voices.Cue(card.CharacterId, line)));
        return new() { CharacterId = card.CharacterId, DressId = card.DressId, MotionList = new() { ListData = [.. motions] } };
    }

    private static MotionStruct Show(TapMotion motion, string cue) => new()
    {
        MotionId = motion.MotionId,
        EmotionList = Attach(motion.Emotion, AttachPoint.Fix),
        ItemList = Attach(motion.Held, motion.HeldIn),
        ParticleList = Attach(motion.Particle, AttachPoint.Body),
        Text = "Line" + cue,
        VoiceId = cue,
        Trigger = MotionTrigger.Tap,
    };

    private static MotionAttachList Attach(string id, AttachPoint point) =>
        new() { ListData = id.Length == 0 ? [] : [new() { Id = id, AttachPoint = point }] };
}

/// <summary>A row of the table of idols on the home screen.</summary>
internal sealed class HomeIdol
{
    public string CharacterId = "";

    /// <summary>Ids of the motions that the idol plays when the player taps her.</summary>
    public List<string> TapMotions = [];
}

/// <summary>
/// A row of the table of motions that the small figures play when they are tapped. Further columns contain the ids of things that are attached to the
/// figure during the motion, or nothing.
/// </summary>
internal sealed class TapMotion
{
    public string MotionId = "";
    public string Emotion = "";
    public string Held = "";
    public AttachPoint HeldIn;
    public string Particle = "";
}
