using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>The small figure of an idol in the idols' album. It stands and waits, as on the home screen.</summary>
public sealed class BookMiniCharacter : MiniCharacter
{
    [FromScene] private Vector3 characterScale = Vector3.One;

    public IEnumerator SetUpCharacter(string dressId)
    {
        yield return SetLoadCharacterAsset(dressId, true);
        if (Character is { } model) model.Transform.Scale = characterScale * ScreenHelper.CanvasSpriteScale;
        yield return MiniCharacterHelper.LoadCharacterContoroller(dressId, MiniCharacterHelper.HomeMotion, SetLoadedCharacterController);
    }
}
