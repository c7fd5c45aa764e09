/*
 * Builds each test scene in a fresh game loop and lets Bench.Run alternate between Bare, which
 * fills the batch directly, and Graph, which moves the objects and runs the game loop. Both draw
 * the same frame numbers through the same batch and present to the same window, so the ratio of
 * their medians is the price of the scene graph.
 */
namespace Tivane.Benchmarks;

/// <summary>Compares the drawing of pictures through the scene graph with a plain loop that draws the same quads with the batch renderer.</summary>
public static class PictureTimes
{
    /// <param name="folder">Folder in which the pictures of both ways are saved, to be compared; null saves none.</param>
    public static void Print(GameWindow window, string profile, string? folder = null)
    {
        Console.WriteLine($"{window.Device.Name}, {Environment.ProcessorCount} cores\n");
        Console.WriteLine($"{"",-26}{"bare loop",10}{"scene graph",13}{"ratio",8}{"all threads",13}{"garbage",10}");
        // Factories, because a scene can only be made once the loop of its own round exists.
        foreach (var make in new Func<Scene, IPictureScene>[] { scene => new TurningPictures(scene), scene => new RealisticScreen(scene) })
        {
            var clock = new ManualClock();
            using var game = new GameLoop(new() { Clock = clock, ProfileFolder = profile });
            game.Assets.Mount(new FolderSource(Path.Combine(AppContext.BaseDirectory, "../../../content")));
            var batch = game.Display.Batch = new(window.Device);
            var scene = make(game.Scenes.Create("Benchmark"));

            void Bare(int frame)
            {
                batch.Begin(null, 0, 0, 1280, 720);
                batch.Clear(Color.Black);
                scene.DrawBare(batch, frame);
                batch.End();
                window.Present();
            }
            void Graph(int frame)
            {
                // The bare loop needs no clock, as its picture depends on the frame number alone.
                clock.Advance(1 / 60.0);
                scene.Move(frame);
                game.RunFrame();
                window.Present();
            }
            var (bare, graph) = Bench.Run(300, Bare, Graph) is [var first, var second] ? (first, second) : default;
            // Medians of 2.0 ms bare and 2.2 ms through the graph give the ratio 1.10.
            Console.WriteLine($"{scene.Name,-26}{bare.Milliseconds,7:0.00} ms{graph.Milliseconds,10:0.00} ms{graph.Milliseconds / bare.Milliseconds,8:0.00}{graph.Work,10:0.0} ms{graph.Garbage,8} B");
            if (folder is null) continue;
            // Both ways draw frame 40, so the two saved files show the same moment and can be
            // compared.
            Save("graph", () => Graph(40));
            Save("bare", () => Bare(40));

            void Save(string name, Action draw)
            {
                // Has to come right before the pixels are read, because both ways draw to the same
                // target and the later one replaces the earlier.
                draw();
                Png.Write(Path.Combine(folder, $"{scene.Name} ({name}).png"), 1280, 720, batch.ReadPixels(null, 0, 0, 1280, 720));
            }
        }
        Console.WriteLine($"{"budget",-26}{"",23}{Budget.SceneGraph,8:0.00}");
    }
}
