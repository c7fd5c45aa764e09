using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>What a player tells of himself. Until he has given his names, he has none.</summary>
internal sealed class Profile : IBegins, IAges
{
    public string Nickname = null!;

    /// <summary>Empty while he hasn't told them.</summary>
    public string FirstName = "", FamilyName = "";

    /// <summary>Both are 0 while he hasn't told them.</summary>
    public int BirthMonth, BirthDay;
    public string FavouriteCard = CardBox.FirstId;

    /// <summary>His words to other players.</summary>
    public string Comment = null!;

    public void Begin(Player player, Master master, long now) => Revise(player, master, now);

    /// <summary>What can't be read any more is as it was at first, too.</summary>
    public void Revise(Player player, Master master, long now)
    {
        Nickname ??= master.TextOf("UserDefaultNickName");
        Comment ??= master.TextOf("Profile013");
    }
}

internal sealed class Profiles : Area
{
    [Path("profile/get")]
    public UserProfileStruct Get() => new() { Comments = Of<Profile>().Comment };

    /// <summary>Nobody is without a name.</summary>
    [Path("profile/updatenickname")]
    public UpdateUserNicknameStruct SetNickname(UpdateUserNicknameStruct request)
    {
        if (Fit(request.Nickname, ConstList.NICKNAME_LENGTH_MAX) is { Length: > 0 } name) Of<Profile>().Nickname = name;
        return new() { Nickname = Of<Profile>().Nickname };
    }

    [Path("profile/updatecomments")]
    public UpdateUserCommentsStruct SetComment(UpdateUserCommentsStruct request) =>
        new() { Comments = Of<Profile>().Comment = Fit(request.Comments, ConstList.COMMENTS_LENGTH_MAX) };

    /// <summary>One line of at most so many 16-bit units, never cut through a character.</summary>
    public static string Fit(string text, int limit)
    {
        char[] breaks = ['\r', '\n', '\u0085', '\u2028', '\u2029'];
        var line = string.Join(' ', text.Split(breaks, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
        var end = 0;
        while (end < line.Length && end + StringInfo.GetNextTextElementLength(line.AsSpan(end)) is var next && next <= limit) end = next;
        return line[..end].TrimEnd();
    }
}
