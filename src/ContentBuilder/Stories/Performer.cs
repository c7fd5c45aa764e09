using Tivane.Art.Idols;

namespace Tivane.ContentBuilder;

/// <summary>An idol in a story, by her first name.</summary>
/// <param name="IsTall">Her hair reaches the upper edge before that of the others.</param>
internal sealed record Performer(int Id, string Name, bool IsTall)
{
    public static readonly IReadOnlyList<Performer> All =
        [.. Cast.All.Select(static idol => new Performer(idol.Id, idol.Name.Split(' ')[0], idol.Height > 1.035f))];

    public static Performer? Find(string name) => All.FirstOrDefault(idol => idol.Name == name);
}
