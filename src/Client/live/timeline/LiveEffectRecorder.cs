using System.Globalization;

namespace Tivane;

/// <summary>The effect timeline of a song: when animations, monitor movies and glow sticks change on the stage.</summary>
public sealed class LiveEffectRecorder : LiveCommonRecorder
{
    private readonly List<LiveEffectAtom> liveEffectList = new(4096);
    private readonly List<LiveEffectAtom> beginLiveEffectList = new(16);

    /// <summary>
    /// The bit fields of <see cref="LiveEffectAtom.FlagNum"/>. Each mask selects a field, and the members after the mask are the field's values.
    /// </summary>
    [Flags]
    public enum DataFlag : uint
    {
        TypeMask = 0xF,
        Anime = 0,
        Monitor = 1,
        Cyalume = 2,

        MovieMask = 0xF0,
        MelodyA = 0,
        MelodyB = 0x10,
        Chorus = 0x20,

        MonitorMask = 0xF000,
        Left = 0,
        Center = 0x1000,
        Right = 0x2000,

        ControllMask = 0xF0000,

        /// <summary>The movie is played once. Without this bit it is repeated.</summary>
        OneShot = 0x10000,

        OnMask = 0xF00000,
        On = 0x100000,
    }

    public void LoadLiveEffect(string fileName) => Parse(NameOf(fileName));

    public void LoadLiveEffect(byte[]? data) => Parse(data);

    public void SaveLiveEffect(string fileName) => OutputCsv(NameOf(fileName));

    /// <summary>
    /// Whether rows are due in (<paramref name="oldTime"/>, <paramref name="time"/>]. <see cref="GetBeginLiveEffectListAtom"/> returns them one by
    /// one.
    /// </summary>
    public bool IsOnLiveEffect(long oldTime, long time)
    {
        if (!IsOnTimeList(oldTime, time, liveEffectList, out var head, out var tail)) return false;
        beginLiveEffectList.Clear();
        for (var i = head; i < tail; i++) beginLiveEffectList.Add(liveEffectList[i]);
        return true;
    }

    public int GetBeginLiveEffectListNum() => beginLiveEffectList.Count;

    public bool GetBeginLiveEffectListAtom(int idx, out LiveEffectAtom atom) => TryGet(beginLiveEffectList, idx, out atom);

    public int GetCount() => liveEffectList.Count;

    public bool GetLiveEffectArom(int idx, out LiveEffectAtom atom) => TryGet(liveEffectList, idx, out atom);

    public void AddLiveEffect(long time, string animeName, string objectName, SceneObject? liveObject, float fade, uint flag,
        float param00, float param01, float param02, int index)
    {
        var atom = new LiveEffectAtom
        {
            Time = time, AnimeName = animeName, ObjectName = objectName, LiveObject = liveObject, Fade = fade,
            Param00 = param00, Param01 = param01, Param02 = param02, Index = index,
        };
        atom.SetFlag(flag, 0);
        liveEffectList.Add(atom);
    }

    public void RemoveLiveEffect(int idx)
    {
        if (idx >= 0 && idx < liveEffectList.Count) liveEffectList.RemoveAt(idx);
    }

    public void ClearLiveEffectAll() => InitializeList();

    /// <summary>Stops the animators of all objects in the timeline, or lets them continue at their own speed.</summary>
    public void Pause(bool sw)
    {
        foreach (var atom in liveEffectList)
        {
            if (!atom.LiveObject.Exists() || atom.LiveObject.Get<Animator>() is not { } animator) continue;
            if (sw) (atom.Speed, animator.Speed) = (animator.Speed, 0);
        }
        if (sw) return;
        // Several rows can have the same object. Only the first of them has stored its original speed, so the first must restore it last.
        for (var i = liveEffectList.Count - 1; i >= 0; i--)
            if (liveEffectList[i] is var atom && atom.LiveObject.Exists() && atom.LiveObject.Get<Animator>() is { } animator) animator.Speed = atom.Speed;
    }

    protected override void InitializeList()
    {
        base.InitializeList();
        liveEffectList.Clear();
    }

    protected override void ParseAddList(TextReader reader) => ReadRows(reader, "LiveEffect=", fields =>
    {
        var name = TextOrNone(fields, 2);
        AddLiveEffect(
            LongOr0(fields, 0), TextOrNone(fields, 1), name, FindStageObject(name), NumberOr0(fields, 3),
            TextOrNone(fields, 4) is { Length: > 0 } flag ? uint.Parse(flag, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture) : 0,
            NumberOr0(fields, 5), NumberOr0(fields, 6), NumberOr0(fields, 7), IntegerOr0(fields, 8));
    });

    protected override void OutputCsvCore(TextWriter writer) => WriteRows(writer, liveEffectList);

    private static string NameOf(string fileName) => Path.ChangeExtension(fileName, null) + "/effect";

    private static SceneObject? FindStageObject(string name)
    {
        if (name.Length == 0) return null;
        foreach (var scene in Game.Scenes.Open)
            foreach (var root in scene.Roots)
                if (Find(root, name) is { } found) return found;
        return null;
    }

    private static SceneObject? Find(SceneObject from, string name)
    {
        if (!from.IsActive) return null;
        if (from.Name == name) return from;
        foreach (var child in from.Children)
            if (Find(child, name) is { } found) return found;
        return null;
    }

    public sealed class LiveEffectAtom : CommonAtom
    {
        /// <summary>Name of the animator state that starts on the stage object.</summary>
        public string AnimeName { get; set; } = "";

        /// <summary>Name of the stage object whose animator changes its state.</summary>
        public string ObjectName { get; set; } = "";

        public SceneObject? LiveObject { get; set; }

        /// <summary>Seconds of the cross-fade to the new animator state.</summary>
        public float Fade { get; set; }

        /// <summary>The bits of <see cref="FlagNum"/> as a hexadecimal number, as the file contains them.</summary>
        public string Flag { get; private set; } = "0";

        public uint FlagNum { get; private set; }

        /// <summary>For glow sticks: swings per second.</summary>
        public float Param00 { get; set; }

        /// <summary>For glow sticks: how far they lean, from 0 to 1.</summary>
        public float Param01 { get; set; }

        /// <summary>For glow sticks: how far they move, from 0 to 1.</summary>
        public float Param02 { get; set; }

        /// <summary>For glow sticks: index of the part of the audience that waves them.</summary>
        public int Index { get; set; }

        /// <summary>Speed of the object's animator before the pause, which is restored after it.</summary>
        public float Speed { get; set; } = 1;

        public bool IsAnime => Has(DataFlag.TypeMask, DataFlag.Anime);
        public bool IsMonitor => Has(DataFlag.TypeMask, DataFlag.Monitor);
        public bool IsCyalume => Has(DataFlag.TypeMask, DataFlag.Cyalume);
        public bool IsMelodyA => Has(DataFlag.MovieMask, DataFlag.MelodyA);
        public bool IsMelodyB => Has(DataFlag.MovieMask, DataFlag.MelodyB);
        public bool IsChorus => Has(DataFlag.MovieMask, DataFlag.Chorus);
        public bool IsLeft => Has(DataFlag.MonitorMask, DataFlag.Left);
        public bool IsCenter => Has(DataFlag.MonitorMask, DataFlag.Center);
        public bool IsRight => Has(DataFlag.MonitorMask, DataFlag.Right);
        public bool IsOneShot => Has(DataFlag.ControllMask, DataFlag.OneShot);
        public bool IsOn => Has(DataFlag.OnMask, DataFlag.On);

        /// <summary>Clears the bits of <paramref name="mask"/>, and sets those of <paramref name="flag"/>.</summary>
        public void SetFlag(uint flag, uint mask)
        {
            FlagNum = (FlagNum & ~mask) + flag;
            Flag = FlagNum.ToString("X", CultureInfo.InvariantCulture);
        }

        public override string GetCvsString() => string.Create(CultureInfo.InvariantCulture,
            $"{Time},{AnimeName},{ObjectName},{Fade},{Flag},{Param00},{Param01},{Param02},{Index},");

        private bool Has(DataFlag mask, DataFlag value) => ((DataFlag)FlagNum & mask) == value;
    }
}
