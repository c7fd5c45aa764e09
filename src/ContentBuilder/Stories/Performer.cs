using Tivane.Art.Idols;
using Tivane.Art.Stories;

namespace Tivane.ContentBuilder;

/// <summary>An idol in a story, by her first name.</summary>
/// <param name="IsTall">Her hair reaches the upper edge before that of the others.</param>
/// <param name="IsGreeting">In her usual pose she waves or cheers.</param>
internal sealed record Performer(int Id, string Name, bool IsTall, bool IsGreeting)
{
    public static readonly IReadOnlyList<Performer> All =
        [.. Cast.All.Select(static idol => new Performer(idol.Id, idol.Name.Split(' ')[0], idol.Height > 1.035f, StagePoses.IsGreeting(idol.Id)))];

    public static Performer? Find(string name) => All.FirstOrDefault(idol => idol.Name == name);
}
