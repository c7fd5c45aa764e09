using Tivane.Art.Idols;

namespace Tivane.ContentBuilder;

/// <summary>An idol in a story, by her first name.</summary>
internal sealed record Performer(int Id, string Name)
{
    public static readonly IReadOnlyList<Performer> All = [.. Cast.All.Select(static idol => new Performer(idol.Id, idol.Name.Split(' ')[0]))];

    public static Performer? Find(string name) => All.FirstOrDefault(idol => idol.Name == name);
}
