using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>The elements and attributes of animation files as written. Classes and fields have the names that the files use.</summary>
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
        public string? Entry;
        public string? Like;
        internal Place Place;
        internal readonly List<State> States = [];
        internal readonly List<Go> Transitions = [];
    }

    public sealed class State
    {
        public string Name = "";
        public string? Like;
        public float? Length;
        public bool Loop;
        public float Speed = 1;
        public string? Next;
        public string? OnLeave;
        internal Place Place;
        internal List<Engine.Track> Tracks = [];
        internal List<AnimatorCall> Calls = [];

        /// <summary>The given length of the state, or else the time of its last key.</summary>
        internal float Seconds => Length ?? LastKey;

        internal float LastKey => Tracks.Select(track => track.Keys[^1].Time).DefaultIfEmpty().Max();
    }

    public sealed class Go
    {
        public string? From;
        public string To = "";
        public string When = "";
        public float Fade;
        internal Place Place;
    }

    public sealed class Track
    {
        public string On = "";
        public string Property = "";
        public string Keys = "";
        public EaseType[] Ease = [EaseType.linear];
    }

    public sealed class Event
    {
        public float At;
        public string On = "";
        public string Call = "";
    }

    public sealed class Parameter
    {
        public string Name = "";
        public string Value = "false";
    }
}
