namespace Tivane;

/// <summary>Formats texts that contain a limited quantity or the player's name.</summary>
public static class LanguageHelper
{
    /// <summary>The tags that texts of stories contain in place of the player's name. In the full name the family name comes first.</summary>
    private static readonly (string Tag, Func<string> Replacement)[] convertTags =
    [
        ("<firstname>", FirstName),
        ("<familyname>", FamilyName),
        ("<fullname>", () => FamilyName() + FirstName()),
    ];

    /// <summary>Returns the quantity as text or, when it exceeds the maximum, the maximum with a plus sign.</summary>
    public static string GetMaxQuantityString(int nowQuantity, int maxQuantity) =>
        nowQuantity > maxQuantity ? LanguageService.Instance.Text("Math001", maxQuantity) : LanguageService.Instance.Text("Math002", nowQuantity);

    public static string GetConvertTagText(string text)
    {
        foreach (var (tag, replacement) in convertTags) text = text.Replace(tag, replacement());
        return text;
    }

    private static string FirstName() => AsTyped(User?.FirstName) ?? LanguageService.Instance.Text("UserDefaultFirstName");

    private static string FamilyName() => AsTyped(User?.FamilyName) ?? LanguageService.Instance.Text("UserDefaultFamilyName");

    /// <summary>
    /// Escapes the character &lt; in the player's name, so that a tag in the name is shown as it was typed and has no effect on the text.
    /// </summary>
    private static string? AsTyped(string? name) => name?.Replace("<", "<lt>");

    private static UserStruct? User => UserService.Instance.StructCache.Get<UserStruct>();
}
