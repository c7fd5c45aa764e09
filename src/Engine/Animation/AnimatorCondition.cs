using System.Globalization;

namespace Tivane.Engine;

/// <summary>A condition on the value of an animator's parameter, such as "not Locked" or "Rarity > 3".</summary>
/// <param name="IsGreater">Whether the parameter must be greater than the value instead of equal to it.</param>
/// <param name="Value">The number to compare with. It is 1 (true) if the text contains only a parameter's name.</param>
internal readonly record struct AnimatorCondition(AnimatorParameter Parameter, bool IsGreater, float Value, bool IsNegated)
{
    public static AnimatorCondition Read(string text, Func<string, AnimatorParameter> findParameter)
    {
        var words = text.Trim();
        var isNegated = words.StartsWith("not ");
        if (isNegated) words = words[4..];
        return words.Split('=', '>') switch
        {
            [var name] => new(findParameter(name.Trim()), false, 1, isNegated),
            [var name, var value] => new(findParameter(name.Trim()), words.Contains('>'), ReadValue(value.Trim()), isNegated),
            _ => throw SceneValue.Wrong(text, "a parameter, or one with its value, such as not Locked, Rarity = 3 or Rarity > 3"),
        };
    }

    /// <summary>Parses a number, or true as 1 and false as 0.</summary>
    public static float ReadValue(string text) =>
        bool.TryParse(text, out var flag) ? flag ? 1 : 0 :
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number :
        throw SceneValue.Wrong(text, "true, false or a number");

    public bool Holds(float value) => (IsGreater ? value > Value : value == Value) != IsNegated;
}
