namespace Tivane;

/// <summary>Texts that are put together from others.</summary>
public static class LanguageHelper
{
    /// <summary>What stories write in place of the player's name. The family name goes first.</summary>
    private static readonly (string Tag, Func<string> Replacement)[] convertTags =
    [
        ("<firstname>", FirstName),
        ("<familyname>", FamilyName),
        ("<fullname>", () => FamilyName() + FirstName()),
    ];

    /// <summary>A number that is owned, or how many at most are counted.</summary>
    public static string GetMaxQuantityString(int nowQuantity, int maxQuantity) =>
        nowQuantity > maxQuantity ? LanguageService.Instance.Text("Math001", maxQuantity) : LanguageService.Instance.Text("Math002", nowQuantity);

    public static string GetConvertTagText(string text)
    {
        foreach (var (tag, replacement) in convertTags) text = text.Replace(tag, replacement());
        return text;
    }

    private static string FirstName() => AsTyped(User?.FirstName) ?? LanguageService.Instance.Text("UserDefaultFirstName");

    private static string FamilyName() => AsTyped(User?.FamilyName) ?? LanguageService.Instance.Text("UserDefaultFamilyName");

    /// <summary>Whoever has a tag in his name sees it there, and no text obeys it.</summary>
    private static string? AsTyped(string? name) => name?.Replace("<", "<lt>");

    private static UserStruct? User => UserService.Instance.StructCache.Get<UserStruct>();
}
