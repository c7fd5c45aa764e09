using Tivane.Art.Idols;
using Tivane.Art.Stories;

namespace Tivane.ContentBuilder;

/// <summary>An idol as stories refer to her, by her first name.</summary>
/// <param name="IsTall">Whether her hair reaches the top of the screen before that of other idols when she is shown larger.</param>
/// <param name="IsGreeting">Whether she waves or cheers in her usual pose.</param>
internal sealed record Performer(int Id, string Name, bool IsTall, bool IsGreeting)
{
    public static readonly IReadOnlyList<Performer> All =
        [.. Cast.All.Select(static idol => new Performer(idol.Id, idol.Name.Split(' ')[0], idol.Height > 1.035f, StagePoses.IsGreeting(idol.Id)))];

    public static Performer? Find(string name) => All.FirstOrDefault(idol => idol.Name == name);
}
