using System.Numerics;

namespace Tivane;

/// <summary>Shows the number of consecutive hits in large digits, which jump at each hit.</summary>
public sealed class ComboNumber : Component
{
    private const float DigitWidth = 56, JumpSeconds = 0.32f;

    private readonly Sprite[] digits = new Sprite[10];
    private readonly Sprite[] rims = new Sprite[10];
    private Tween jump;

    /// <summary>Images of the digits, from left to right. Their number limits how many digits can be shown.</summary>
    [FromScene] private List<Image> places = [];

    /// <summary>Images of the digits' outlines, behind the digits.</summary>
    [FromScene] private List<Image> rimPlaces = [];

    public int Count
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Show(value);
        }
    }

    protected override void OnCreate()
    {
        for (var i = 0; i < digits.Length; i++)
        {
            digits[i] = Game.Assets.Load<Sprite>($"Tivane/Live/Combo/{i}.png");
            rims[i] = Game.Assets.Load<Sprite>($"Tivane/Live/Combo/{i}_rim.png");
        }
        Show(0);
    }

    private void Show(int count)
    {
        Object.Active = count > 0;
        var length = 1;
        for (var rest = count / 10; rest > 0; rest /= 10) length++;
        for (var i = places.Count - 1; i >= 0; i--)
        {
            places[i].Object.Active = rimPlaces[i].Object.Active = i < length;
            if (i >= length) continue;
            (places[i].Sprite, rimPlaces[i].Sprite) = (digits[count % 10], rims[count % 10]);
            places[i].Transform.Position = rimPlaces[i].Transform.Position = new((i - (length - 1) / 2f) * DigitWidth, 0, 0);
            count /= 10;
        }
        jump.Cancel();
        jump = Game.Tweens.Create().Scale(Transform, Vector3.One, JumpSeconds).SetFrom(new Vector3(1.3f)).SetEase(EaseType.easeOutBack);
    }
}
