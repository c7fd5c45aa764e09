/*
 * Reads the XML of an animation file into plain texts of layers and states, then lets the builder
 * resolve the names in them. A file that is like another is read after that one into the same
 * layers and parameters, so that its own elements add to or replace what is there. Mistakes are
 * collected in a list instead of ending the reading, and the builder adds its own, so the errors
 * are complete only after Read returns. The collections are never cleared, so each reader serves
 * one animation.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>Reads animation files. Continues after an error, so that all errors of a file are reported at once.</summary>
internal sealed partial class AnimatorReader(ISceneContent content)
{
    /// <summary>
    /// These lists decide what is accepted in an element, and they are also shown in the message
    /// about an unknown one. A layer's list lacks Layer, so layers can't be nested.
    /// </summary>
    private static readonly string[] layerElements = ["State", "Go"];
    private static readonly string[] rootElements = ["State", "Go", "Layer", "Bool", "Int", "Float", "Trigger"];
    private static readonly string[] stateElements = ["Track", "Event"];

    private readonly List<SceneError> errors = [];
    private readonly List<SceneError> missingAssets = [];
    /// <summary>
    /// The base layer exists from the start and stays at index 0, even if the file writes all its
    /// states in other layers.
    /// </summary>
    private readonly List<AnimatorText.Layer> layers = [new() { Name = AnimatorLayer.Base }];
    /// <summary>
    /// Shared by the file and those it inherits from; a later parameter of the same name replaces
    /// the earlier one.
    /// </summary>
    private readonly Dictionary<string, AnimatorParameter> parameters = [];

    public IReadOnlyList<SceneError> Errors => errors;

    public IReadOnlyList<SceneError> MissingAssets => missingAssets;

    /// <summary>
    /// Returns the controller that the file describes. If the file has errors, the controller contains the parts that could be read.
    /// </summary>
    public AnimatorController Read(string path, XElement root)
    {
        // Must finish before the builder is created, since its constructor already collects the
        // targets from the layers.
        ReadFile(root, new(path, content, errors, missingAssets, null));
        return new AnimatorBuilder(layers, parameters).Build(path);
    }

    /// <summary>
    /// Calls itself through ReadInherited, so the oldest ancestor is read first and the present
    /// file last. A wrong root element is reported, but its contents are still read.
    /// </summary>
    private void ReadFile(XElement root, FileScope file)
    {
        if (root.Name.LocalName != "Animator") file.Report(root, $"an animation begins with <Animator>, not <{root.Name.LocalName}>");
        if (root.Attribute("like") is { } like) ReadInherited(like, file);
        // States and transitions outside of any Layer element belong to the first layer.
        ReadLayer(layers[0], root, file, rootElements);
    }

    /// <summary>
    /// Reads the animation file that the "like" attribute names. The present file inherits its states and parameters, and may replace them.
    /// </summary>
    private void ReadInherited(XAttribute like, FileScope file)
    {
        var path = file.Locate(like.Value);
        // The cycle must be ruled out before the file is read, or two files that are like each
        // other would recurse without end.
        if (file.FindCycle(path) is { } circle) file.Report(like, $"an animation can't be like itself: {circle}");
        else if (content.FindAnimation(path) is { } root) ReadFile(root, file.Use(path));
        else if (!content.Has(path)) file.Report(like, $"there is no animation '{path}'{file.HintForPath(path)}");
    }

    private void ReadLayer(AnimatorText.Layer layer, XElement element, FileScope file, string[] known)
    {
        SetFields(layer, element, file);
        // The place changes only where an entry is written, so an unknown entry is reported in the
        // file that names it, which may be an inherited one.
        if (element.Attribute("entry") is { } entry) layer.Place = new(file, entry);
        foreach (var child in element.Elements())
            switch (known.Contains(child.Name.LocalName) ? child.Name.LocalName : "")
            {
                case "State": ReadState(layer, child, file); break;
                // Transitions are only ever added: those of an inherited file remain and come
                // before the new ones.
                case "Go": layer.Transitions.Add(SetFields(new AnimatorText.Go { Place = new(file, child) }, child, file)); break;
                case "Layer" when child.Attribute("name") is null: file.Report(child, "<Layer> needs a name"); break;
                case "Layer" when child.Attribute("like") is { } like: file.Report(like, "only a state or a whole file can be like another"); break;
                case "Layer": ReadLayer(FindLayer(child.Attribute("name")!.Value), child, file, layerElements); break;
                case "": ReportUnknown(child, known, file); break;
                default: ReadParameter(child, file); break;
            }
    }

    /// <summary>
    /// Finding an existing layer lets a file extend an inherited one, and "Base" leads to the first
    /// layer. A new layer goes to the end, and so overrides those before it.
    /// </summary>
    private AnimatorText.Layer FindLayer(string name)
    {
        if (layers.Find(layer => layer.Name == name) is { } found) return found;
        layers.Add(new() { Name = name });
        return layers[^1];
    }

    /// <summary>
    /// Bool, Int and Float are stored alike, as a number; only Trigger is marked. A value of true
    /// becomes 1.
    /// </summary>
    private void ReadParameter(XElement element, FileScope file)
    {
        var parameter = SetFields(new AnimatorText.Parameter(), element, file);
        var isTrigger = element.Name.LocalName == "Trigger";
        Try(element, file, () => parameters[parameter.Name] = new(parameter.Name, isTrigger, AnimatorCondition.ReadValue(parameter.Value)));
    }

    private void ReadState(AnimatorText.Layer layer, XElement element, FileScope file)
    {
        var name = element.Attribute("name")?.Value ?? "";
        var state = layer.States.Find(known => known.Name == name);
        // The name may be that of an inherited state, which this element then changes. Twice in the same file is a mistake.
        if (name.Length == 0) file.Report(element, "<State> needs a name");
        else if (state?.Place.File == file) file.Report(element, $"there is a state '{name}' already, in line {SceneText.LineOf(state.Place.At)}");
        if (state is null) layer.States.Add(state = new());
        // Set after the check for duplicates, which needs the place where the state was written
        // before.
        state.Place = new(file, element);
        // Comes before the state's own attributes, so that those win over the copied values.
        if (element.Attribute("like") is { } like) Inherit(state, like, layer, file);
        SetFields(state, element, file);
        // Remembers which tracks were there before this element's own, since only those may be
        // replaced.
        var inherited = state.Tracks.ToHashSet();
        foreach (var child in element.Elements())
            if (child.Name.LocalName == "Track") Try(child, file, () => ReadTrack(state, inherited, child, file));
            else if (child.Name.LocalName == "Event") Try(child, file, () => ReadEvent(state, child, file));
            else ReportUnknown(child, stateElements, file);
        // Checked after the children, because a new track can move the last key, and a shorter
        // length can cut off an inherited one.
        if (state.LastKey > state.Seconds)
            file.Report(element, $"'{name}' ends after {state.Seconds} seconds, before its last key at {state.LastKey}");
        // The two may come from different elements, such as an inherited loop and a next written
        // here.
        if (state is { Loop: true, Next: not null }) file.Report(element, $"'{name}' loops and so never ends; leave out loop or next");
    }

    /// <summary>
    /// Copies from a state already read into the same layer, including those of an inherited file.
    /// It replaces the state's tracks and calls, but in new lists, so later changes to one state
    /// leave the other as it is. Name and place are not copied.
    /// </summary>
    private static void Inherit(AnimatorText.State state, XAttribute like, AnimatorText.Layer layer, FileScope file)
    {
        if (layer.States.Find(known => known.Name == like.Value && known != state) is not { } other)
        {
            file.Report(like, $"there is no state '{like.Value}' above{NearestName.Hint(like.Value, layer.States.Select(known => known.Name))}");
            return;
        }
        (state.Length, state.Loop, state.Speed, state.Next, state.OnLeave) = (other.Length, other.Loop, other.Speed, other.Next, other.OnLeave);
        (state.Tracks, state.Calls) = ([.. other.Tracks], [.. other.Calls]);
    }

    /// <summary>Reads a track of a state. It replaces an inherited track for the same property.</summary>
    private static void ReadTrack(AnimatorText.State state, HashSet<Track> inherited, XElement element, FileScope file)
    {
        var text = SetFields(new AnimatorText.Track(), element, file);
        var property = TrackProperty.Find(text.Property);
        // "0:1 0.5:1.2" matches at "0:" and "0.5:". Each value is the text from its match to the
        // next, here 1 and 1.2, so a value may contain spaces. Text before the first time is an
        // error.
        var times = KeyTime().Matches(text.Keys);
        if (times.Count == 0 || text.Keys[..times[0].Index].Trim().Length > 0)
            throw SceneValue.Wrong(text.Keys, "keys of a time in seconds and a value, such as 0:1 0.5:1.2");
        var keys = new TrackKey[times.Count];
        for (var i = 0; i < keys.Length; i++)
        {
            var end = i + 1 < keys.Length ? times[i + 1].Index : text.Keys.Length;
            var written = text.Keys[(times[i].Index + times[i].Length)..end].Trim();
            var value = property.Read(written, (type, field) => ReadValue(type, field, element, file));
            // An ease belongs to the way that leads to a key, so key 1 takes ease 0. The first key
            // also takes ease 0, and the last ease repeats: with two eases, four keys take 0, 0,
            // 1, 1.
            keys[i] = new(SceneValue.Parse<float>(times[i].Groups[1].Value), value, text.Ease[Math.Clamp(i - 1, 0, text.Ease.Length - 1)]);
            // Equal times are accepted; only a step back is an error.
            if (i > 0 && keys[i].Time < keys[i - 1].Time) throw new FormatException($"the key at {keys[i].Time} must stand before that at {keys[i - 1].Time}");
        }
        var target = new AnimatorTarget(text.On, property);
        if (state.Tracks.Exists(track => track.Target == target && !inherited.Contains(track)))
            throw new FormatException($"{text.Property} has a track already; write all keys there, and an ease for each way from one to the next");
        // Nothing in the state changes before this line, so a track with a mistake leaves the
        // inherited one in place.
        state.Tracks.RemoveAll(track => track.Target == target);
        state.Tracks.Add(new(target, keys));
    }

    private static object? ReadValue(Type type, string text, XElement element, FileScope file)
    {
        var value = new FieldReader(file).ReadValue(type, text, element);
        // The content build only checks that an asset exists. Loading it needs a running game.
        return value is AssetValue && !Game.IsRunning ? null : value.Make(default);
    }

    private static void ReadEvent(AnimatorText.State state, XElement element, FileScope file)
    {
        var text = SetFields(new AnimatorText.Event(), element, file);
        // "OnShown(2)" gives the argument 2. Without brackets the argument is null, which later
        // selects a method without parameters.
        var call = MethodCall().Match(text.Call);
        if (!call.Success) throw SceneValue.Wrong(text.Call, "a method, such as OnShown or OnShown(2)");
        state.Calls.Add(new(text.At, text.On, call.Groups[1].Value, call.Groups[2].Success ? call.Groups[2].Value : null));
    }

    /// <summary>
    /// Applies the attributes that are written to an object that may hold values already. Members
    /// without an attribute keep theirs, which is how a state or layer inherits.
    /// </summary>
    private static T SetFields<T>(T text, XElement element, FileScope file) where T : class
    {
        var fields = new FieldReader(file).ReadAttributes(SceneClass.Of(typeof(T)), element.Attributes());
        foreach (var (member, value) in fields) value.Apply(member, text, default);
        return text;
    }

    private static void ReportUnknown(XElement element, string[] known, FileScope file)
    {
        var name = element.Name.LocalName;
        var hint = NearestName.HintOr($"; it takes {string.Join(", ", known)}", name, known);
        file.Report(element, $"<{name}> has no place in <{element.Parent!.Name.LocalName}>{hint}");
    }

    /// <summary>
    /// Reports a format error at the element and returns, so the caller goes on with the next one.
    /// Other exceptions pass through.
    /// </summary>
    private static void Try(XElement element, FileScope file, Action read)
    {
        try
        {
            read();
        }
        catch (FormatException exception)
        {
            file.Report(element, $"{element.Name.LocalName}: {exception.Message}");
        }
    }

    /// <summary>Matches the beginning of a key: its time in seconds and a colon, such as "0.5:".</summary>
    [GeneratedRegex(@"(?<!\S)(\d*\.?\d+):")]
    private static partial Regex KeyTime();

    /// <summary>Matches the name of a method, followed by its argument in brackets if it has one.</summary>
    [GeneratedRegex(@"^(\w+)(?:\((.*)\))?$")]
    private static partial Regex MethodCall();
}
