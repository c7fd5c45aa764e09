namespace Tivane.ContentBuilder;

/// <summary>A story as it was written.</summary>
/// <param name="Id">By which the game asks for it.</param>
/// <param name="Title">For the menus and its title card.</param>
/// <param name="Idols">Who speaks in it, or stands on its stage.</param>
/// <param name="Commands">Each is a list of its name and its parameters.</param>
/// <param name="Lines">What is to be heard.</param>
internal sealed record Story(string Id, string Title, IReadOnlyList<int> Idols, IReadOnlyList<string[]> Commands, IReadOnlyList<Story.Line> Lines)
{
    /// <param name="Cue">All stories share the names of cues with all other sounds.</param>
    public readonly record struct Line(string Cue, int Idol, string Text);
}
