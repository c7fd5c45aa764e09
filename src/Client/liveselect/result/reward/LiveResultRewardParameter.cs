using System.Collections;

namespace Tivane;

/// <summary>Counts up an amount that the player owns, such as gold, by what the song has earned.</summary>
public class LiveResultRewardParameter : Component
{
    [FromScene] private StandardText nowParameterText = null!, addParameterText = null!;

    /// <summary>Duration of the count in seconds.</summary>
    [FromScene] private float speed = 0.2f;
    /// <summary>The amount before the song, and what the song has earned.</summary>
    private int nowParameter, addParameter;

    protected int Total => nowParameter + addParameter;

    /// <param name="value">The amount before the song.</param>
    /// <param name="add">The amount earned with the song.</param>
    public void SetParameter(int value, int add)
    {
        (nowParameter, addParameter) = (value, add);
        addParameterText.SetTextParams(add);
        Show(value);
    }

    public virtual void UpdateParameter() => Show(Total);

    public virtual IEnumerator TransitionParameter() => CountAnimation.Run(this, nowParameter, Total, speed, value => Show((int)value));

    protected virtual void Show(int value) => nowParameterText.SetTextParams(value);
}
