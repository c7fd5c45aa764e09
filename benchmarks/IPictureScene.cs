namespace Tivane.Benchmarks;

/// <summary>One picture, drawn by objects in a scene and by a loop that hands the same quads to the batch renderer.</summary>
public interface IPictureScene
{
    string Name { get; }

    /// <summary>Moves the objects on; the game's own frame draws them.</summary>
    void Move(int frame);

    void DrawBare(Batch batch, int frame);
}
