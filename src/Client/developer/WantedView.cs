using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A view as a developer asks for it: by its name, and with whatever its context is to hold.</summary>
public sealed class WantedView
{
    /// <summary>Views that lie there come before the login, or need none.</summary>
    private static readonly string[] withoutPlayer = ["Tivane/View/Debug/", "Tivane/View/Splash/", "Tivane/View/Title/"];

    /// <summary>They fill the screen, and leave it to what lies below them.</summary>
    private static readonly string[] guests = [nameof(EventLoginBonusView), nameof(FriendDetailView), nameof(LoginBonusView), nameof(ScenarioView)];

    /// <summary>They come out of another view, which makes room for them: they are opened there, as players do.</summary>
    private static readonly Dictionary<string, string> inside =
        new() { [nameof(BookIdolFileView)] = nameof(BookSelectView), [nameof(BookStillAlbumView)] = nameof(BookSelectView) };

    /// <summary>What they show comes piece by piece, or word by word.</summary>
    private static readonly string[] slow =
        [nameof(LoginBonusView), nameof(ScenarioView), nameof(TitleView), nameof(TutorialLiveAdjustView), nameof(TutorialPart1CompleteView)];

    private readonly Type? view;
    private readonly string[] written;

    /// <param name="text">The name, and fields as name=value: <c>LiveResultView Score=1200</c>.</param>
    /// <exception cref="FormatException">Says what can be written instead.</exception>
    public WantedView(string text)
    {
        var words = RunFile.Split(text);
        if (words is not [var first, .. var fields]) throw new FormatException("Which view? Write its name, such as HomeView.");
        // Whoever names the file gets its view too, and a view with several contexts has them behind a dot.
        var names = Path.GetFileName(first).Split('.');
        Name = names[0];
        view = ClassOf(Name);
        ScenePath = ViewByName.PathOf(Name) ?? throw new FormatException(WhyNoView);
        Context = MakeContext(names is [_, var context, ..] && "." + context != SceneFile.Extension ? context : null, fields.Length > 0);
        written = fields;
        foreach (var field in written) Set(field);
    }

    public string Name { get; }

    public string ScenePath { get; }

    /// <summary>None where the view does without.</summary>
    public ViewContext? Context { get; }

    /// <summary>What its context can be given.</summary>
    public string[] Fields => Context is null ? [] : RecordText.FieldsOf(Context.GetType());

    /// <summary>A scene can be looked at before its view is written.</summary>
    public bool HasClass => view is not null;

    /// <summary>It shows what the server knows of a player.</summary>
    public bool NeedsPlayer => !Array.Exists(withoutPlayer, folder => ScenePath.Contains(folder, StringComparison.Ordinal));

    /// <summary>It lies over a screen, and doesn't take its place.</summary>
    public bool IsPopup => Name.Contains("Popup", StringComparison.Ordinal) || (Context as TivaneViewContext)?.TransitionType == TransitionType.BackgroundFocus
        || view?.IsSubclassOf(typeof(FramedPopupView)) == true || view?.IsSubclassOf(typeof(OverHomeView)) == true || guests.Contains(Name);

    /// <summary>
    /// How long after its opening it shows what one came for. A song is announced before the first notes come, a logo soon fades, and a result goes on to its
    /// missions.
    /// </summary>
    public double SecondsToShow =>
        Name switch { nameof(LiveView) => 10, nameof(LiveResultView) => 2.5, nameof(SplashView) => 0.5, var name => slow.Contains(name) ? 5 : 1 };

    /// <summary>What a pop-up lies over when nothing else is open.</summary>
    public string ScreenBelow => NeedsPlayer ? nameof(HomeView) : nameof(TitleView);

    /// <summary>The view whose button leads to this one; none where its own context says all, or something else is to be in it.</summary>
    public string? ComesFrom => written.Length > 0 ? null : inside.GetValueOrDefault(Name);

    private string WhyNoView =>
        view is not null ? $"'{Name}' has a class and no scene yet: write {Name}.scene in a folder below content/Tivane/View."
        : Game.Scenes.PathOf(Name) is { } scene ? $"'{Name}' is no view that could be opened: {scene} is a part of the game itself."
        : $"There is no view '{Name}'{NearestName.HintOr($": write {Name}.scene in a folder below content/Tivane/View.", Name, ViewByName.All)}";

    /// <summary>Gives the context what nobody writes down. What was written stands over it.</summary>
    public IEnumerator FillSample()
    {
        if (Context is null) yield break;
        yield return Context.FillSample();
        foreach (var field in written) Set(field);
    }

    public static Type? ClassOf(string name) => SceneTypes.Find(name, typeof(ViewService.ViewBase)).FirstOrDefault();

    private ViewContext? MakeContext(string? name, bool isNeeded)
    {
        Type[] contexts = [.. (view?.GetNestedTypes() ?? []).Where(static type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(ViewContext)))];
        var context = Array.Find(contexts, type => type.Name == (name ?? "Context"));
        // Where there are several, those that others build on say too little.
        if (name is null) context ??= Array.Find(contexts, type => !Array.Exists(contexts, other => other.IsSubclassOf(type)));
        if (context is not null) return (ViewContext)Activator.CreateInstance(context)!;
        if (name is null && !isNeeded) return null;
        string[] names = [.. contexts.Select(type => $"{Name}.{type.Name}")];
        throw new FormatException(names.Length == 0
            ? $"'{Name}' has no context whose fields could be written; open it by its name alone."
            : $"'{Name}' has no context '{name ?? "Context"}'; write one of {string.Join(", ", names)}.");
    }

    private void Set(string field)
    {
        if (field.Split('=', 2) is not [{ Length: > 0 } name, var value])
            throw new FormatException($"'{field}' should be a field with its value, such as Score=1200 or Title=\"All In!\"");
        try
        {
            RecordText.Set(Context!, name, value.Trim('"'));
        }
        catch (FormatException exception)
        {
            throw new FormatException($"{Name}: {exception.Message}");
        }
    }
}
