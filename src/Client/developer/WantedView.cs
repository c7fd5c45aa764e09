using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A view that a developer wants to open: its name, and values for the fields of its context.</summary>
public sealed class WantedView
{
    /// <summary>Folders of the views that can be opened without a logged-in player.</summary>
    private static readonly string[] withoutPlayer = ["Tivane/View/Debug/", "Tivane/View/Splash/", "Tivane/View/Title/"];

    /// <summary>Views that fill the whole screen, but open over the current view instead of replacing it.</summary>
    private static readonly string[] fullScreenPopups = [nameof(EventLoginBonusView), nameof(FriendDetailView), nameof(LoginBonusView), nameof(ScenarioView)];

    /// <summary>Views that can only be opened by a button in another view. The key is the view's name, the value that of the other view.</summary>
    private static readonly Dictionary<string, string> openers =
        new() { [nameof(BookIdolFileView)] = nameof(BookSelectView), [nameof(BookStillAlbumView)] = nameof(BookSelectView) };

    /// <summary>Views whose contents appear gradually, piece by piece or word by word.</summary>
    private static readonly string[] slow =
        [nameof(LoginBonusView), nameof(ScenarioView), nameof(TitleView), nameof(TutorialLiveAdjustView), nameof(TutorialPart1CompleteView)];

    private readonly Type? view;
    private readonly string[] written;

    /// <param name="text">Name of the view, followed by fields as name=value: <c>LiveResultView Score=1200</c>.</param>
    /// <exception cref="FormatException">The text can't be read. The message says what can be written instead.</exception>
    public WantedView(string text)
    {
        var words = RunFile.Split(text);
        if (words is not [var first, .. var fields]) throw new FormatException("Which view? Write its name, such as HomeView.");
        // The name of the scene file is accepted as well. If a view has several contexts, the context's name follows after a dot.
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

    /// <summary>The context with which the view is opened. Null if the view has none.</summary>
    public ViewContext? Context { get; }

    /// <summary>Names of the context's fields that can be given values.</summary>
    public string[] Fields => Context is null ? [] : RecordText.FieldsOf(Context.GetType());

    /// <summary>Whether the view has a class. A scene can be opened before the class of its view is written.</summary>
    public bool HasClass => view is not null;

    /// <summary>
    /// Whether the view shows data of a player, so that somebody has to be logged in. The view for story scripts needs the texts that come with the login.
    /// </summary>
    public bool NeedsPlayer =>
        Name == nameof(DebugScenarioView) || !Array.Exists(withoutPlayer, folder => ScenePath.Contains(folder, StringComparison.Ordinal));

    /// <summary>Whether the view opens over the current one instead of replacing it.</summary>
    public bool IsPopup => Name.Contains("Popup", StringComparison.Ordinal) || (Context as TivaneViewContext)?.TransitionType == TransitionType.BackgroundFocus
        || view?.IsSubclassOf(typeof(FramedPopupView)) == true || view?.IsSubclassOf(typeof(OverHomeView)) == true || fullScreenPopups.Contains(Name);

    /// <summary>
    /// Seconds from the opening of the view until it shows its typical contents; a screenshot is taken then. A live starts with an announcement
    /// before the first notes, a logo soon fades out, and a live's result soon changes to the missions.
    /// </summary>
    public double SecondsToShow =>
        Name switch { nameof(LiveView) => 10, nameof(LiveResultView) => 2.5, nameof(SplashView) => 0.5, var name => slow.Contains(name) ? 5 : 1 };

    /// <summary>Name of the screen that is opened below a pop-up if no other screen is open.</summary>
    public string ScreenBelow => NeedsPlayer ? nameof(HomeView) : nameof(TitleView);

    /// <summary>
    /// Name of the view that contains the button for this view, or null. Also null if the developer has given field values, because the button would
    /// ignore them.
    /// </summary>
    public string? OpenedFrom => written.Length > 0 ? null : openers.GetValueOrDefault(Name);

    private string WhyNoView =>
        view is not null ? $"'{Name}' has a class and no scene yet: write {Name}.scene in a folder below content/Tivane/View."
        : Game.Scenes.PathOf(Name) is { } scene ? $"'{Name}' is no view that could be opened: {scene} is a part of the game itself."
        : $"There is no view '{Name}'{NearestName.HintOr($": write {Name}.scene in a folder below content/Tivane/View.", Name, ViewByName.All)}";

    /// <summary>Fills the context with sample data. Values that the developer has given replace the sample's.</summary>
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
        // If a view has several contexts, base classes of other contexts are passed over, because they lack the others' fields.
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
