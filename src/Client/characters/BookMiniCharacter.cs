using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>The small figure in the idols' album. She waits, as she does at home.</summary>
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
