namespace Tivane.Benchmarks;

/// <summary>A picture that can be drawn in two ways: by objects in a scene, and by a loop that passes the same quads to the batch renderer.</summary>
public interface IPictureScene
{
    string Name { get; }

    /// <summary>Moves the scene's objects to their places in the given frame. The game loop draws them afterwards.</summary>
    void Move(int frame);

    void DrawBare(Batch batch, int frame);
}
