using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;
using QIR.CORVANTE.AssetBundleBuilder;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>
/// Ensures that published games can read all content of their version. Publishing a game stores its version and a hash of the formats it reads. If the
/// formats have changed since then, the content can't be built until the version is raised. New songs, cards, stories and pictures don't change them.
/// </summary>
public static partial class Formats
{
    /// <summary>Path of the file with the version and the formats of the game that was published last.</summary>
    private const string PublishedFile = "src/ContentBuilder/published.txt";

    /// <summary>Classes that are written to files field by field, or whose properties are the columns of a file.</summary>
    private static readonly Type[] Written =
    [
        typeof(AssetIndex), typeof(AssetIndex.Manifest), typeof(VerdoIndex), typeof(VerdoIndex.Manifest), typeof(LipSyncData), typeof(TimeKeyPair),
        typeof(FigureMotions), .. typeof(FigureMotions).GetNestedTypes(),
        typeof(NotesRecorder.NotesAtom), typeof(DanceRecorder.DanceAtom), typeof(LiveEffectRecorder.LiveEffectAtom),
    ];

    /// <param name="sources">All files in <c>content/</c>.</param>
    public static IEnumerable<Problem> FindMistakes(IReadOnlyList<SourceFile> sources) =>
        File.Exists(PublishedFile) ? FindMistakes(File.ReadAllText(PublishedFile), GameOptions.ProgramVersion, sources) : [];

    /// <param name="published">What <see cref="Describe"/> returned when the last game was published.</param>
    /// <param name="version">The program's present version.</param>
    /// <param name="sources">All files in <c>content/</c>.</param>
    public static IEnumerable<Problem> FindMistakes(string published, string version, IReadOnlyList<SourceFile> sources) =>
        !published.StartsWith(version + " ", StringComparison.Ordinal) || published.TrimEnd() == Describe(version, sources) ? []
            : [new("Directory.Build.props", 0, $"the formats have changed, so players with version {version} can't use this content. Raise the version, "
                + $"or undo your change of {PublishedFile} if you have given that game to nobody.")];

    public static void MarkPublished(IReadOnlyList<SourceFile> sources)
    {
        File.WriteAllText(PublishedFile, Describe(GameOptions.ProgramVersion, sources) + "\n");
        Console.WriteLine($"If you give this game to players, commit {PublishedFile}: it keeps later content readable for them.");
    }

    /// <summary>Returns the version and the hash of everything that a game has to understand in the content and in the game server's replies.</summary>
    public static string Describe(string version, IReadOnlyList<SourceFile> sources) =>
        $"{version} {Fingerprint.Of(Encoding.UTF8.GetBytes(string.Join('\n', Lines(sources))))}";

    /// <summary>Names in a scene, template or animation that the game has to know: elements, attributes, animated properties, and called methods.</summary>
    [GeneratedRegex("""(?<=<)\w+|\w+(?==")|(?<=property=")\w+|(?<=#[^"\s]*\.)\w+""")]
    private static partial Regex Name();

    private static IEnumerable<string> Lines(IReadOnlyList<SourceFile> sources)
    {
        Type[] types = [.. typeof(Component).Assembly.GetTypes().Concat(typeof(TivaneConfig).Assembly.GetTypes()).Where(static type => !type.IsAbstract)
            .OrderBy(static type => type.FullName, StringComparer.Ordinal)];
        return
        [
            $"{PictureFile.Version} {FontFile.Version} {CueSheet.Version} {MovieReader.Version}",
            // The first four bytes of these files contain the format's version.
            Convert.ToHexString([.. AssetPackage.Write([])[..4], .. PackWriter.Write([])[..4]]),
            .. types.Where(static type => type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(DataAsset))).SelectMany(ClassList.Lines),
            .. types.Where(static type => type.IsSubclassOf(typeof(BaseStruct))).Concat(Written).SelectMany(FieldsOf),
            .. ScenarioScript.Commands.Select(static command => $"{command.Key} {string.Join(' ', command.Value.Select(static parameter => parameter.Name))}"),
            .. sources.Where(static source => source.Is(SceneFile.Extension, ".prefab", AnimatorController.Extension, DataAsset.Extension))
                .SelectMany(static source => Name().Matches(source.Text)).Select(static match => match.Value).Distinct().Order(StringComparer.Ordinal),
        ];
    }

    /// <summary>Returns the members of a class with their types. Of enums also the values, because a game can't use unknown ones.</summary>
    private static IEnumerable<string> FieldsOf(Type type) => type.GetMembers(BindingFlags.Instance | BindingFlags.Public).Select(member => member switch
    {
        FieldInfo field => $"{type.Name} {field} {ValuesOf(field.FieldType)}",
        PropertyInfo property => $"{type.Name} {property} {ValuesOf(property.PropertyType)}",
        _ => "",
    }).Order(StringComparer.Ordinal);

    private static string ValuesOf(Type type) => type.IsEnum ? string.Join(' ', Enum.GetNames(type)) : "";
}
