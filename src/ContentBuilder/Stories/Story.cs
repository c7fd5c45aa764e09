namespace Tivane.ContentBuilder;

/// <summary>A parsed story.</summary>
/// <param name="Id">Id by which the game requests the story.</param>
/// <param name="Title">Title shown in menus and at the beginning of the story.</param>
/// <param name="Idols">Ids of the idols who speak in the story or stand on its stage.</param>
/// <param name="Commands">Commands that the game executes. Each array contains a command's name and its parameters.</param>
/// <param name="Lines">Lines for which voices have to be generated.</param>
internal sealed record Story(string Id, string Title, IReadOnlyList<int> Idols, IReadOnlyList<string[]> Commands, IReadOnlyList<Story.Line> Lines)
{
    /// <param name="Cue">Name of the line's sound. No other sound in the game may have the same name.</param>
    public readonly record struct Line(string Cue, int Idol, string Text);
}
