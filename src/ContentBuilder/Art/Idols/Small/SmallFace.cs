using Tivane.Art.Idols.Head;

namespace Tivane.Art.Idols.Small;

/// <summary>The states of a small figure's eyes and eyebrows. While the eyes are open, the game makes the figure blink.</summary>
public enum SmallEyes { Open, Half, Closed, Smiling, Worried, Keen }

public enum SmallMouth { Closed, Small, Open, Wide, Sad }

public static class SmallFace
{
    public static Expression Look(this SmallEyes eyes) => eyes switch
    {
        SmallEyes.Half => new(Mood.Gentle, EyeState.Half, default),
        SmallEyes.Closed => new(Mood.Gentle, EyeState.Closed, default),
        SmallEyes.Smiling => new(Mood.Joyful, EyeState.Smiling, default),
        SmallEyes.Worried => new(Mood.Worried, EyeState.Open, default),
        SmallEyes.Keen => new(Mood.Determined, EyeState.Open, default),
        _ => new(Mood.Gentle, EyeState.Open, default),
    };

    public static Expression Look(this SmallMouth mouth) => mouth switch
    {
        SmallMouth.Sad => new(Mood.Worried, default, MouthState.Closed),
        _ => new(Mood.Joyful, default, (MouthState)mouth),
    };
}
