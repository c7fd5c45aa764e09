using System.Reflection;
using Tivane.Engine;

namespace Tivane.SampleServer;

/// <summary>
/// A prepared player, described by a text file. The line "Growth.Exp = 4290" sets a field of the player's state, "give 101 500" gives the player
/// something, and "present 3 101 500" puts the same gift into their present box three times. Everything else is as for a new player who has completed
/// the tutorial.
/// </summary>
internal sealed class PlayerFile
{
    private static readonly MethodInfo of = typeof(Player).GetMethod(nameof(Player.Of))!;

    private readonly List<Action<Player, Master>> lines = [];

    /// <param name="name">Name of a file in content/Server/Players, without its ending.</param>
    /// <param name="changes">More lines in the same format, which are added to those of the file.</param>
    /// <exception cref="FormatException">There is no such file, or it contains a mistake.</exception>
    public static PlayerFile Read(string name, Master master, long now, params string[] changes)
    {
        var file = Path.Combine(master.Folder, "Players", name + ".txt");
        if (!File.Exists(file))
        {
            var files = Directory.GetFiles(Path.GetDirectoryName(file)!, "*.txt");
            var names = files.Select(path => Path.GetFileNameWithoutExtension(path)).Order().ToList();
            throw new FormatException($"There is no player '{name}'{NearestName.HintOr(".", name, names)} "
                + $"There are {string.Join(", ", names)}; more can be written in content/Server/Players.");
        }
        return Read(file, [.. File.ReadLines(file), .. changes], master, now);
    }

    /// <exception cref="FormatException">A line contains a mistake. The message says which one.</exception>
    public static PlayerFile Read(string file, IEnumerable<string> lines, Master master, long now)
    {
        var player = new PlayerFile();
        if (player.Add(file, lines, master, now).FirstOrDefault() is { } mistake) throw new FormatException(mistake.ToString());
        return player;
    }

    public static IEnumerable<Mistake> FindMistakes(string file, Master master) =>
        new PlayerFile().Add(file, File.ReadLines(file), master, 0);

    public void Fill(Player player, Master master)
    {
        foreach (var line in lines) line(player, master);
    }

    private IEnumerable<Mistake> Add(string file, IEnumerable<string> text, Master master, long now)
    {
        var number = 0;
        foreach (var line in text)
        {
            number++;
            if (line.Trim() is not { Length: > 0 } words || words[0] == '#') continue;
            Mistake? mistake = null;
            try
            {
                lines.Add(ReadLine(words, master, now));
            }
            catch (FormatException exception)
            {
                mistake = new(file, number, exception.Message);
            }
            if (mistake is not null) yield return mistake;
        }
    }

    private static Action<Player, Master> ReadLine(string line, Master master, long now)
    {
        var split = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (split is ["give", .. var words]) return Gift.Read(words, master).GiveTo;
        if (split is ["present", var times, .. var thing] && int.TryParse(times, out var count))
        {
            var gift = Gift.Read(thing, master);
            return (player, _) =>
            {
                for (var i = 1; i <= count; i++) player.Of<PresentBox>().Put(gift, master.TextOf("PresentBox018", i, count), now);
            };
        }
        if (line.Split('=', 2, StringSplitOptions.TrimEntries) is not [var place, var text] || place.Split('.') is not [var kind, var name])
            throw new FormatException($"'{line}' sets nothing and gives nothing. Write it like 'Growth.Exp = 4290' or 'give 101 500'.");
        var kinds = StateClasses(master);
        if (kinds.Find(type => type.Name == kind) is not { } type)
        {
            var names = kinds.ConvertAll(static type => type.Name);
            throw new FormatException($"No player has a '{kind}'{NearestName.HintOr(".", kind, names)} There are {string.Join(", ", names)}.");
        }
        var field = FieldText.Field(type, name);
        text = text
            .Replace("\"this month\"", $"\"{Calendar.MonthOf(now)}\"")
            .Replace("\"this week\"", $"\"{Calendar.WeekOf(now)}\"")
            .Replace("\"today\"", $"\"{Calendar.DayOf(now)}\"");
        var value = field.FieldType == typeof(long) && text.StartsWith("now", StringComparison.Ordinal)
            ? now + ReadSeconds(text)
            : FieldText.Read(field.FieldType, text);
        return (player, _) => field.SetValue(of.MakeGenericMethod(type).Invoke(player, null), value);
    }

    /// <summary>
    /// Returns the classes that are parts of a player's state: neither rows of tables, nor classes that only occur in the fields of others.
    /// </summary>
    private static List<Type> StateClasses(Master master)
    {
        var records = ServerTypes.All
            .Where(static type => type is { IsClass: true, IsNested: false, IsAbstract: false })
            .Where(static type => type.GetConstructor([]) is not null && FieldsOf(type).Length > 0)
            .ToList();
        var parts = records
            .SelectMany(FieldsOf)
            .SelectMany(static field => field.FieldType.GenericTypeArguments.Append(field.FieldType))
            .ToHashSet();
        return
        [
            .. from type in records
               where !parts.Contains(type) && !File.Exists(Path.Combine(master.Folder, type.Name + ".txt"))
               orderby type.Name
               select type,
        ];
    }

    private static FieldInfo[] FieldsOf(Type type) => type.GetFields(BindingFlags.Public | BindingFlags.Instance);

    /// <summary>Returns the seconds from now in a text such as "now - 3600". For "now" alone that is 0.</summary>
    private static long ReadSeconds(string text) =>
        text["now".Length..].Replace(" ", "") is { Length: > 0 } rest ? (long)FieldText.Read(typeof(long), rest) : 0;
}
