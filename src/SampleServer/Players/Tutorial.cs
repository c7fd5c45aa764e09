namespace Tivane.SampleServer;

/// <summary>What a player has been shown of the game.</summary>
internal sealed class Lessons
{
    public TutorialProgress Progress = TutorialProgress.End;

    /// <summary>The help pages that he has not seen yet.</summary>
    public List<FlagType> Unread =
    [
        FlagType.TUTORIAL_HOME, FlagType.TUTORIAL_STORY, FlagType.TUTORIAL_IDOL, FlagType.TUTORIAL_DECK, FlagType.TUTORIAL_TRAINING,
        FlagType.TUTORIAL_IDOL_LIST, FlagType.TUTORIAL_FAVORITE, FlagType.TUTORIAL_OFFER, FlagType.TUTORIAL_NOTEPC,
        FlagType.TUTORIAL_LIVE_SELECT,
    ];
}

internal sealed class Tutorial : Area
{
    /// <summary>As much as there is room for where he writes them.</summary>
    private const int LongestName = 12;

    public bool IsInFirstPart => Of<Lessons>().Progress < TutorialProgress.EndPart1;

    /// <summary>
    /// A player who left the game at the result of his first song goes on with the step after it, and not with the song. Only a login asks for this:
    /// before, the result screen itself leads to that step.
    /// </summary>
    public void SkipFinishedFirstSong()
    {
        var lessons = Of<Lessons>();
        if (lessons.Progress == TutorialProgress.LiveResult && Of<MusicRecords>().Best.Count > 0)
            lessons.Progress = TutorialProgress.Scenario004;
    }

    [WithMasterData]
    public TutorialProgressStruct Progress() => new() { TutorialProgress = Of<Lessons>().Progress };

    [WithMasterData]
    public TutorialFlagTypesStruct Unread() => new() { FlagTypes = Of<Lessons>().Unread };

    [Path("tutorial/settutorialprogress")]
    public TutorialProgressUpdateStruct SetProgress(TutorialProgressUpdateStruct request)
    {
        var (lessons, next) = (Of<Lessons>(), (TutorialProgress)request.TutorialProgress);
        // Whoever skips the song learns before his own first one how it is done.
        if (lessons.Progress == TutorialProgress.LiveSkip && next == TutorialProgress.Scenario004) lessons.Unread.Add(FlagType.TUTORIAL_LIVE);
        // Whoever has finished the first part never begins it anew.
        if (IsInFirstPart || next >= TutorialProgress.EndPart1) lessons.Progress = next;
        Call.Add(Progress());
        return request;
    }

    /// <exception cref="Refusal">The birthday is no moment.</exception>
    [Path("tutorial/setnameandbirthday")]
    public NameAndBirthdayUpdateStruct SetNameAndBirthday(NameAndBirthdayUpdateStruct request)
    {
        if (!long.TryParse(request.BirthDay, out var seconds) || Math.Abs(seconds) > int.MaxValue)
            throw new Refusal(Refusal.Unknown, $"'{request.BirthDay}' is no birthday.");
        var profile = Of<Profile>();
        profile.FirstName = Profiles.Fit(request.FirstName, LongestName);
        profile.FamilyName = Profiles.Fit(request.FamilyName, LongestName);
        if (Profiles.Fit(request.Nickname, ConstList.NICKNAME_LENGTH_MAX) is { Length: > 0 } name) profile.Nickname = name;
        // It was midnight where he lives, from Hawaii to New Zealand in summer: here another day may just have ended, or not have ended yet.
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
}
