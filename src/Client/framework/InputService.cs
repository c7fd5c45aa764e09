using QIR.CORVANTE;

namespace Tivane;

/// <summary>Decides whether the player's touches reach the screens.</summary>
public sealed class InputService : SingletonComponent<InputService>
{
    public bool IsMultiTouch => Game.Input.TouchCount > 1;

    public int TouchCount => Game.Input.TouchCount;
}
