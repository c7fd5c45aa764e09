using System.Collections;

namespace Tivane;

/// <summary>A number on the result screen that counts up to its final value.</summary>
public sealed class LiveResultParameter : Component
{
    [FromScene] private PaddedScore number = null!;

    /// <summary>Duration of the count in seconds.</summary>
    [FromScene] private float speed = 0.1f;

    /// <summary>The final value.</summary>
    private int parameter;

    /// <summary>The number that is visible now.</summary>
    private int shown;

    public float Speed => speed;

    /// <summary>Sets the final value, and shows 0 until the count starts.</summary>
    public void SetParameter(int value)
    {
        parameter = value;
        UpdateParameter(0);
    }

    /// <summary>Sets the final value without changing the visible number. The count then starts from that number.</summary>
    public void SetInnerParameter(int value) => parameter = value;

    public void UpdateParameter(int value)
    {
        shown = value;
        number.Show(value);
    }

    /// <summary>Shows the final value at once.</summary>
    public void UpdateParameter() => UpdateParameter(parameter);

    public IEnumerator TransitionParameter() => CountAnimation.Run(this, shown, parameter, speed, value => UpdateParameter((int)value));
}
