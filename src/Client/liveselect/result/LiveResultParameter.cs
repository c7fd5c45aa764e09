using System.Collections;

namespace Tivane;

/// <summary>A number that counts up to what was reached.</summary>
public sealed class LiveResultParameter : Component
{
    [FromScene] private PaddedScore number = null!;

    /// <summary>How many seconds the count takes.</summary>
    [FromScene] private float speed = 0.1f;
    private int parameter;
    private int shown;

    public float Speed => speed;

    /// <summary>What it is to reach; nothing is counted yet.</summary>
    public void SetParameter(int value)
    {
        parameter = value;
        UpdateParameter(0);
    }

    /// <summary>The same for a number that goes on from what is shown.</summary>
    public void SetInnerParameter(int value) => parameter = value;

    public void UpdateParameter(int value)
    {
        shown = value;
        number.Show(value);
    }

    /// <summary>Shows at once what it is to reach.</summary>
    public void UpdateParameter() => UpdateParameter(parameter);

    public IEnumerator TransitionParameter() => Counting.Run(this, shown, parameter, speed, value => UpdateParameter((int)value));
}
