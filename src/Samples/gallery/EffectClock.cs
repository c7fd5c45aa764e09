namespace Tivane;

/// <summary>Tells effects that move what time it is.</summary>
public sealed class EffectClock : Component, IUpdate
{
    [FromScene] public List<Material> Effects { get; } = [];

    public void Update()
    {
        foreach (var effect in Effects) effect.Set("time", (float)Game.Time.Now);
    }
}
