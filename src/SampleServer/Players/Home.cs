namespace Tivane.SampleServer;

/// <summary>What awaits a player at home.</summary>
internal sealed class Home : Area
{
    /// <summary>How many idols are there.</summary>
    private const int Company = 5;

    /// <summary>The number of every idol's first greeting among her lines, and how many she has: no two days of a month begin alike.</summary>
    private const int FirstGreeting = 101, Greetings = 30;

    /// <summary>What each of them says when she is tapped.</summary>
    private static readonly int[] answers = [13, 41, 42, 43];

    /// <summary>
    /// The first call of a day brings its goods, each that comes with a login what friends have earned. All that is told, with greeting and
    /// tidings, until an answer has arrived.
    /// </summary>
    [Path("home/collect")]
    public HomeStruct Collect(HomeStruct request)
    {
        var favourite = Of<CardBox>().Favourite(Of<Profile>()).Trained(Master);
        var home = new HomeStruct
        {
            UserId = UserId,
            BannerList = new() { ListData = [.. Master.Of<BannerStruct>()] },
            MiniCharacterList = new() { ListData = [.. Residents(favourite).Select(Show)] },
            LoginBonusList = new(),
            NotificationList = new(),
            IsCompletePanelMission = With<Missions>().IsComplete(MissionGroup.Beginner),
            // Whoever hasn't told it has only his first day in the story menu for it.
            IsUserBirthday = Of<Profile>().BirthMonth > 0 && With<EventStories>().IsBirthday(),
        };
        // A client asks again only when it has received the last answer. After a lost one it logs in anew, and the login has cleared OnTheWay.
        Of<Tidings>().ConfirmDelivery();
        for (var days = Of<Visits>().CountVisit(Now); days > 0; days--)
        {
            With<Deeds>().Count(Deed.Login);
            With<LoginBonuses>().Give(Of<Visits>().Days - days + 1);
            Of<Tidings>().Days++;
        }
        if (Of<Tidings>().Days > 0) AddGreeting(home, favourite.CharacterId);
        // They count from the very first visit, but the client tells of them only after a login.
        var appearances = Of<Appearances>();
        if (request.IsLogin) AddAppearances(home, appearances);
        // Time alone has changed some of this since the client last heard.
        Call.Add(With<Notices>().Collect());
        Call.Add(With<EventStories>().Collect());
        return home;
    }

    private void AddGreeting(HomeStruct home, string favourite)
    {
        var (visit, tidings) = (Of<Visits>().Days, Of<Tidings>());
        home.LoginBonusList = With<LoginBonuses>().Show(visit, tidings.Days);
        home.LoginVoiceId = Voices.Cue(favourite, FirstGreeting + (visit - 1) % Greetings);
        home.LoginText = "Line" + home.LoginVoiceId;
        if (home.IsUserBirthday && With<EventStories>().FirstOf(StoryTime.Birthday) is { } birthday)
            (home.UserBirthdayScenarioId, home.UserBirthdayScenarioTitle) = (birthday.ScenarioId, birthday.Title);
        // Whoever has just moved in has enough to look at.
        home.IsNewsKnown = visit == 1;
        (tidings.OnTheWay, tidings.SentAt) = (home.IsNewsKnown ? "" : With<Announcements>().AddNews(home), Now);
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

    /// <summary>The favourite, and others in turn. Each wears something that the player owns, every day something else.</summary>
    private IEnumerable<TrainedCard> Residents(TrainedCard favourite)
    {
        var day = (int)Calendar.DayOf(Now);
        var others = Of<CardBox>().Cards
            .Select(card => card.Trained(Master))
            .Where(card => card.CharacterId != favourite.CharacterId)
            .GroupBy(static card => card.CharacterId)
            .Select(static cards => cards.DistinctBy(static card => card.DressId).ToList())
            .ToList();
        return Enumerable.Range(day, Math.Min(Company - 1, others.Count))
            .Select(turn => others[turn % others.Count])
            .Select(cards => cards[day % cards.Count])
            .Prepend(favourite);
    }

    private MiniCharacterStruct Show(TrainedCard card)
    {
        var motions = Master.Of<HomeIdol>()[card.CharacterId].TapMotions
            .Zip(answers, (motion, line) => Show(Master.Of<TapMotion>()[motion], Voices.Cue(card.CharacterId, line)));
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

/// <summary>A row of the idols as they live at home.</summary>
internal sealed class HomeIdol
{
    public string CharacterId = "";

    /// <summary>What she does when she is tapped.</summary>
    public List<string> TapMotions = [];
}

/// <summary>A row of what small idols do when they are tapped. Whatever hangs on them is named, or left out.</summary>
internal sealed class TapMotion
{
    public string MotionId = "";
    public string Emotion = "";
    public string Held = "";
    public AttachPoint HeldIn;
    public string Particle = "";
}
