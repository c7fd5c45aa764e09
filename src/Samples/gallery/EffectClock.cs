namespace Tivane;

/// <summary>Gives the current time to materials whose shaders are animated.</summary>
public sealed class EffectClock : Component, IUpdate
{
    [FromScene] public List<Material> Effects { get; } = [];

    public void Update()
    {
        foreach (var effect in Effects) effect.Set("time", (float)Game.Time.Now);
    }
}
