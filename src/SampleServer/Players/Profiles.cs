using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>What a player has entered about themselves. Until then, the names are empty or standard ones.</summary>
internal sealed class Profile : IHasInitialState, IRevisable
{
    public string Nickname = null!;

    /// <summary>Empty until the player has entered them.</summary>
    public string FirstName = "", FamilyName = "";

    /// <summary>The player's birthday. Both are 0 until the player has entered it.</summary>
    public int BirthMonth, BirthDay;
    public string FavouriteCard = CardBox.FirstId;

    /// <summary>The message that other players read in the player's profile.</summary>
    public string Comment = null!;

    public void Begin(Player player, Master master, long now) => Revise(player, master, now);

    /// <summary>Sets the standard name and message where none is saved.</summary>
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

    /// <summary>Sets the player's name, unless the new one is empty. The reply contains the name that is valid now.</summary>
    [Path("profile/updatenickname")]
    public UpdateUserNicknameStruct SetNickname(UpdateUserNicknameStruct request)
    {
        if (Fit(request.Nickname, ConstList.NICKNAME_LENGTH_MAX) is { Length: > 0 } name) Of<Profile>().Nickname = name;
        return new() { Nickname = Of<Profile>().Nickname };
    }

    [Path("profile/updatecomments")]
    public UpdateUserCommentsStruct SetComment(UpdateUserCommentsStruct request) =>
        new() { Comments = Of<Profile>().Comment = Fit(request.Comments, ConstList.COMMENTS_LENGTH_MAX) };

    /// <summary>Returns the text in one line, cut to <paramref name="limit"/> UTF-16 units at most, but never in the middle of a character.</summary>
    public static string Fit(string text, int limit)
    {
        char[] breaks = ['\r', '\n', '\u0085', '\u2028', '\u2029'];
        var line = string.Join(' ', text.Split(breaks, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
        var end = 0;
        while (end < line.Length && end + StringInfo.GetNextTextElementLength(line.AsSpan(end)) is var next && next <= limit) end = next;
        return line[..end].TrimEnd();
    }
}
