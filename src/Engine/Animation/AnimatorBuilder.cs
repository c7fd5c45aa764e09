/*
 * Turns the raw elements of an animation file into a controller whose states, transitions and
 * conditions refer to each other as objects instead of names. Each layer is built in two passes,
 * first its states and then everything that names a state, so a name may refer to a state written
 * further down. A wrong name or condition is reported at its place in the file and then left out,
 * so building goes on and later mistakes are found as well.
 */
namespace Tivane.Engine;

/// <summary>Builds a controller from the elements of an animation file, and resolves the names of states and parameters in them.</summary>
internal sealed class AnimatorBuilder(List<AnimatorText.Layer> texts, Dictionary<string, AnimatorParameter> parameters)
{
    /// <summary>
    /// Collected over the states of all layers when the builder is constructed, so the texts must
    /// be complete by then. A target's index here is also its index in the tracks of every state.
    /// </summary>
    private readonly List<AnimatorTarget> targets =
        [.. texts.SelectMany(layer => layer.States).SelectMany(state => state.Tracks).Select(track => track.Target).Distinct()];

    public AnimatorController Build(string path) =>
        new() { Path = path, Layers = [.. texts.Select(Build)], Targets = targets, Parameters = parameters };

    private AnimatorLayer Build(AnimatorText.Layer text, int index)
    {
        var layer = new AnimatorLayer(text.Name, index);
        layer.States.AddRange(text.States.Select(state => Build(state, layer)));
        // Without an entry the first state starts, or none in an empty layer. An unknown entry is
        // reported and leaves this null.
        layer.Entry = text.Entry is null ? layer.States.FirstOrDefault() : Find(layer, text.Entry, text.Place);
        // The pairs match because the states were added in the order of their texts.
        foreach (var (state, from) in layer.States.Zip(text.States))
            if (from.Next is not null) state.Next = Find(layer, from.Next, from.Place);
        // A transition with an unknown state at either end is reported and dropped.
        foreach (var go in text.Transitions)
            // A transition from any state names no source. Its target stands in for the source here, only to pass the check.
            if (Find(layer, go.To, go.Place) is { } to && (go.From is null ? to : Find(layer, go.From, go.Place)) is { } from)
                layer.Transitions.Add(new(go.From is null ? null : from, to, ReadConditions(go), go.Fade));
        return layer;
    }

    private AnimatorState Build(AnimatorText.State text, AnimatorLayer layer)
    {
        // A slot stays null where this state does not animate the property that another state
        // does.
        var tracks = new Track?[targets.Count];
        foreach (var track in text.Tracks) tracks[targets.IndexOf(track.Target)] = track;
        return new(text.Name, layer)
        {
            Length = text.Seconds, IsLooping = text.Loop, Speed = text.Speed, Tracks = tracks, Calls = [.. text.Calls],
            LeaveValues = [.. ReadLeaveValues(text)],
        };
    }

    private static AnimatorState? Find(AnimatorLayer layer, string name, AnimatorText.Place place)
    {
        if (layer.States.Find(state => state.Name == name) is { } found) return found;
        place.Report($"there is no state '{name}'{NearestName.Hint(name, layer.States.Select(state => state.Name))}");
        return null;
    }

    /// <summary>
    /// "not Locked and Rarity &gt; 3" becomes two conditions. One bad part discards them all, after
    /// a report.
    /// </summary>
    private AnimatorCondition[] ReadConditions(AnimatorText.Go go)
    {
        try
        {
            if (go.When.Length == 0)
                throw new FormatException("<Go> needs a condition, such as when=\"Locked\"; for what follows by itself write next");
            return [.. go.When.Split(" and ").Select(text => AnimatorCondition.Read(text, FindParameter))];
        }
        catch (FormatException exception)
        {
            go.Place.Report(exception.Message);
            return [];
        }
    }

    /// <summary>
    /// "Fire = false, Rarity = 3" gives Fire 0 and Rarity 3; no onLeave gives an empty list.
    /// </summary>
    private List<(string Parameter, float Value)> ReadLeaveValues(AnimatorText.State state)
    {
        try
        {
            return [.. (state.OnLeave?.Split(',') ?? []).Select(ReadLeaveValue)];
        }
        catch (FormatException exception)
        {
            state.Place.Report($"onLeave: {exception.Message}");
            return [];
        }
    }

    private (string Parameter, float Value) ReadLeaveValue(string text)
    {
        if (text.Split('=', StringSplitOptions.TrimEntries) is not [var name, var value])
            throw SceneValue.Wrong(text, "a parameter and its value, such as Fire = false");
        return (FindParameter(name).Name, AnimatorCondition.ReadValue(value));
    }

    private AnimatorParameter FindParameter(string name)
    {
        if (parameters.TryGetValue(name, out var found)) return found;
        var hint = NearestName.HintOr("; add it as <Bool>, <Int>, <Float> or <Trigger>", name, parameters.Keys);
        throw new FormatException($"there is no parameter '{name}'{hint}");
    }
}
