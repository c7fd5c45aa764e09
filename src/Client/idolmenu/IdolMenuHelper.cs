namespace Tivane;

/// <summary>
/// Names of the states in the animators of the idol menu's screens. "Next" stands for the way deeper into the menu, "back" for the way out, and
/// "repeat" for the time between. "Hold items" are the training materials that the player owns, "need items" those that training costs.
/// </summary>
public static class IdolMenuHelper
{
    /// <summary>Set of transition animations that a screen of the idol menu uses. The number is a part of the state names.</summary>
    public enum AnimationType
    {
        IdolMenu1 = 1,
        IdolMenu2 = 2,
    }

    public static string GetBackInAnimation(AnimationType animationType) => $"idolmenu{(int)animationType}_back_in";
    public static string GetBackOutAnimation(AnimationType animationType) => $"idolmenu{(int)animationType}_back_out";
    public static string GetNextInAnimation(AnimationType animationType) => $"idolmenu{(int)animationType}_next_in";
    public static string GetNextOutAnimation(AnimationType animationType) => $"idolmenu{(int)animationType}_next_out";
    public static string GetRepeatAnimation(AnimationType animationType) => $"idolmenu{(int)animationType}_repeat";
    public static string GetHoldItemInAnimation() => "holditem_in";
    public static string GetHoldItemRepeatAnimation() => "holditem_repeat";
    public static string GetNeedItemInAnimation() => "needitem_in";
    public static string GetNeedItemrepeatAnimation() => "needitem_repeat";
}
