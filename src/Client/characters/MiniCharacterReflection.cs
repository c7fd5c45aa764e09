namespace Tivane;

/// <summary>A small figure once more, as a shining floor shows her.</summary>
public sealed class MiniCharacterReflection : Renderer
{
    [FromScene] private MiniCharacter original = null!;
    private SceneObject? model;
    private MiniCharacterFigure? figure;

    protected override void Draw(Painter painter)
    {
        if (original.Character != model) (model, figure) = (original.Character, original.Character?.GetBelow<MiniCharacterFigure>());
        if (figure.Exists()) figure.Draw(painter, Color, Material);
    }
}
