using System.Collections;

namespace Tivane;

/// <summary>What the player owns of something, which grows by what he has earned.</summary>
public class LiveResultRewardParameter : Component
{
    [FromScene] private StandardText nowParameterText = null!, addParameterText = null!;

    /// <summary>How many seconds the count takes.</summary>
    [FromScene] private float speed = 0.2f;
    private int nowParameter, addParameter;

    protected int Total => nowParameter + addParameter;

    /// <param name="value">Before the live.</param>
    /// <param name="add">Earned with it.</param>
    public void SetParameter(int value, int add)
    {
        (nowParameter, addParameter) = (value, add);
        addParameterText.SetTextParams(add);
        Show(value);
    }

    public virtual void UpdateParameter() => Show(Total);

    public virtual IEnumerator TransitionParameter() => Counting.Run(this, nowParameter, Total, speed, value => Show((int)value));

    protected virtual void Show(int value) => nowParameterText.SetTextParams(value);
}
