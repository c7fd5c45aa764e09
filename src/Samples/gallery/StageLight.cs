namespace Tivane;

/// <summary>Changes the light of a stage to the colour of the toggle that the player has switched on.</summary>
public sealed class StageLight : Component
{
    private const float Seconds = 0.4f;

    [FromScene] public List<Graphic> Lit { get; } = [];

    protected override void OnStart()
    {
        foreach (var choice in Object.GetAllBelow<Toggle>())
            choice.OnValueChanged.Add(isOn => { if (isOn) Turn(choice.Graphic!.Color); });
    }

    private void Turn(Color to)
    {
        foreach (var graphic in Lit)
        {
            var from = graphic.Color;
            Game.Tweens.Create().Timer(Seconds).SetTarget(graphic.Transform)
                .OnUpdate(share => graphic.Color = Color.Lerp(from, to.WithAlpha(from.A), share));
        }
    }
}
