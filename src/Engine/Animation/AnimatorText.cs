using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>
/// The elements and attributes of animation files as written: see docs/scenes.md, "Animations". Classes and fields have the names that the files use.
/// </summary>
internal static class AnimatorText
{
    /// <summary>Where in a file an element was read, for errors that are found only after the whole file has been read.</summary>
    public readonly record struct Place(FileScope File, XObject At)
    {
        public void Report(string message) => File.Report(At, message);
    }

    public sealed class Layer
    {
        public string Name = "";

        /// <summary>Name of the state with which the layer begins; null for the first one in the file.</summary>
        public string? Entry;

        /// <summary>Declared only so that the attribute is accepted: <see cref="AnimatorReader"/> reads it before the other fields.</summary>
        public string? Like;

        /// <summary>Where <see cref="Entry"/> stands.</summary>
        internal Place Place;
        internal readonly List<State> States = [];
        internal readonly List<Go> Transitions = [];
    }

    public sealed class State
    {
        public string Name = "";

        /// <summary>Name of a state to copy from. Declared only so that the attribute is accepted: see <see cref="AnimatorReader"/>.</summary>
        public string? Like;

        /// <summary>In seconds; null ends the state with its last key.</summary>
        public float? Length;
        public bool Loop;
        public float Speed = 1;

        /// <summary>Name of the state that follows when this one has ended.</summary>
        public string? Next;

        /// <summary>Parameters to set when the state is left, such as "Fire = false", separated by commas.</summary>
        public string? OnLeave;
        internal Place Place;
        internal List<Engine.Track> Tracks = [];
        internal List<AnimatorCall> Calls = [];

        /// <summary>The given length of the state, or else the time of its last key.</summary>
        internal float Seconds => Length ?? LastKey;

        internal float LastKey => Tracks.Select(track => track.Keys[^1].Time).DefaultIfEmpty().Max();
    }

    /// <summary>A transition between states.</summary>
    public sealed class Go
    {
        public string? From;
        public string To = "";

        /// <summary>Conditions, joined by "and": see <see cref="AnimatorCondition"/>.</summary>
        public string When = "";

        /// <summary>Duration of the cross-fade in seconds.</summary>
        public float Fade;
        internal Place Place;
    }

    public sealed class Track
    {
        /// <summary>Path from the animator's object down to the object that has the property; empty for the animator's object itself.</summary>
        public string On = "";
        public string Property = "";

        /// <summary>Pairs of a time in seconds and a value, such as "0:1 0.5:1.2".</summary>
        public string Keys = "";

        /// <summary>The curve from each key to the next, in order. The last one given applies to all further keys.</summary>
        public EaseType[] Ease = [EaseType.linear];
    }

    /// <summary>A call of a method at a certain time of a state.</summary>
    public sealed class Event
    {
        /// <summary>Seconds since the beginning of the state.</summary>
        public float At;
        public string On = "";

        /// <summary>Name of the method, with its argument if it has one: "OnShown" or "OnShown(2)".</summary>
        public string Call = "";
    }

    public sealed class Parameter
    {
        public string Name = "";
        public string Value = "false";
    }
}
