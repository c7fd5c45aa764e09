namespace Tivane;

/// <summary>Draws the feet of a small figure a second time, as their reflection on a shiny floor.</summary>
public sealed class MiniCharacterReflection : Renderer
{
    [FromScene] private MiniCharacter original = null!;
    private SceneObject? model;
    private MiniCharacterFigure? figure;

    protected override void Draw(Painter painter)
    {
        if (original.Character != model) (model, figure) = (original.Character, original.Character?.GetBelow<MiniCharacterFigure>());
        if (figure.Exists()) figure.DrawReflection(painter, Color, Material);
    }
}
