namespace Tivane.SampleServer;

/// <summary>How far the player is in the tutorial, and which help pages they have seen.</summary>
internal sealed class Lessons
{
    public TutorialProgress Progress = TutorialProgress.End;

    /// <summary>The help pages that the player hasn't seen yet. Each opens when its screen is first visited.</summary>
    public List<FlagType> Unread =
    [
        FlagType.TUTORIAL_HOME, FlagType.TUTORIAL_STORY, FlagType.TUTORIAL_IDOL, FlagType.TUTORIAL_DECK, FlagType.TUTORIAL_TRAINING,
        FlagType.TUTORIAL_IDOL_LIST, FlagType.TUTORIAL_FAVORITE, FlagType.TUTORIAL_OFFER, FlagType.TUTORIAL_NOTEPC,
        FlagType.TUTORIAL_LIVE_SELECT,
    ];
}

/// <summary>
/// The calls of the tutorial's own steps. The calls that other screens also use, such as "tutorial/livestart", are beside the ordinary ones.
/// </summary>
internal sealed class Tutorial : Area
{
    /// <summary>Maximum length of a name, as in the client's input fields.</summary>
    private const int LongestName = 12;

    /// <summary>Id of the story that follows the first song.</summary>
    private const string FourthStory = "350010104";

    public bool IsInFirstPart => Of<Lessons>().Progress < TutorialProgress.EndPart1;

    /// <summary>
    /// Corrects the step at which the tutorial goes on, if the player could repeat or skip something there. Called only after a login, because
    /// otherwise the open screen itself leads to the next step.
    /// </summary>
    public void CorrectProgress()
    {
        var lessons = Of<Lessons>();
        // The player has left the game at the result of their first song.
        if (lessons.Progress == TutorialProgress.LiveResult && Of<MusicRecords>().Best.Count > 0) lessons.Progress = TutorialProgress.Scenario004;
        // In earlier versions, a story of an event that was read before the first song counted as the tutorial's last one, which is still locked then.
        if (lessons.Progress is >= TutorialProgress.ScenarioResult004 and < TutorialProgress.EndPart1 && !Of<ReadStories>().Ids.Contains(FourthStory))
            lessons.Progress = TutorialProgress.LiveSkip;
    }

    [WithMasterData]
    public TutorialProgressStruct Progress() => new() { TutorialProgress = Of<Lessons>().Progress };

    [WithMasterData]
    public TutorialFlagTypesStruct Unread() => new() { FlagTypes = Of<Lessons>().Unread };

    [Path("tutorial/settutorialprogress")]
    public TutorialProgressUpdateStruct SetProgress(TutorialProgressUpdateStruct request)
    {
        var (lessons, next) = (Of<Lessons>(), (TutorialProgress)request.TutorialProgress);
        // A player who has finished the first part of the tutorial can't return to it.
        if (IsInFirstPart || next >= TutorialProgress.EndPart1) lessons.Progress = next;
        Call.Add(Progress());
        return request;
    }

    /// <exception cref="Refusal">The birthday is not a valid time in Unix seconds.</exception>
    [Path("tutorial/setnameandbirthday")]
    public NameAndBirthdayUpdateStruct SetNameAndBirthday(NameAndBirthdayUpdateStruct request)
    {
        if (!long.TryParse(request.BirthDay, out var seconds) || Math.Abs(seconds) > int.MaxValue)
            throw new Refusal(Refusal.Unknown, $"'{request.BirthDay}' is no birthday.");
        var profile = Of<Profile>();
        profile.FirstName = NameOr(request.FirstName, LongestName, "UserDefaultFirstName");
        profile.FamilyName = NameOr(request.FamilyName, LongestName, "UserDefaultFamilyName");
        profile.Nickname = NameOr(request.Nickname, ConstList.NICKNAME_LENGTH_MAX, "UserDefaultNickName");
        // The client sends midnight in its own time zone. Thirteen hours later, the date in UTC is that of the birthday for all zones from Hawaii to
        // New Zealand in summer.
        var day = DateTime.UnixEpoch.AddSeconds(seconds).AddHours(13);
        (profile.BirthMonth, profile.BirthDay) = (day.Month, day.Day);
        return request;
    }

    [Path("tutorial/onflag")]
    public TutorialFlagTypesStruct MarkRead(TutorialFlagTypesStruct request)
    {
        Of<Lessons>().Unread.RemoveAll(request.FlagTypes.Contains);
        return Unread();
    }

    private string NameOr(string typed, int limit, string defaultId) =>
        Profiles.Fit(typed, limit) is { Length: > 0 } name ? name : Master.TextOf(defaultId);
}
