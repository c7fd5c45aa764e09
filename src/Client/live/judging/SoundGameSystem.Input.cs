namespace Tivane;

public sealed partial class SoundGameSystem
{
    private readonly LaneTouches touches = new();

    /// <summary>What fingers hold and have just done.</summary>
    private readonly KeyInfo[] keyInfos = [new(), new()];

    /// <summary>What the live does where it plays itself.</summary>
    private readonly KeyInfo[] ownKeyInfos = [new(), new()];

    /// <summary>
    /// Plays the frame in pieces, from touch to touch: each finds the notes as they lay at its own moment, whatever the frames are like, and no note
    /// is missed whose touch is still on its way.
    /// </summary>
    private void JudgeFrame()
    {
        for (var i = 0; i < Game.Input.KeyMoves.Count; i++) TakeKey(Game.Input.KeyMoves[i]);
        var replay = Player.Replay;
        var isReplayed = replay?.IsNowPlay() == true;
        // What is touched during a pause touches no note.
        var isRead = !IsAutomatic && !pauseFlag && IsCompletePlayWait();
        if (isReplayed) touches.Clear();
        else if (!isRead) touches.Skip(keyInfos);
        var end = Player.GetSoundTimeAt(Math.Min(Game.Input.WaitingSince ?? double.MaxValue, Game.Time.RealNow));
        if (isRead)
        {
            replay?.Recording(NotesTime, keyInfos);
            for (long next; (next = isReplayed ? replay!.Next : NextTouch()) <= end;)
            {
                PlayTo(next);
                if (isReplayed) replay!.Playing(keyInfos);
                else touches.Take(keyInfos);
                replay?.Recording(NotesTime, keyInfos);
                UpdateButtonIcon(keyInfos);
                JudgeNotes(keyInfos);
                foreach (var key in keyInfos) (key.Trigger, key.Release) = (false, -1);
            }
        }
        if (IsAutomatic) PlayItself(end);
        else PlayTo(end);
        UpdateButtonIcon(keyInfos);
    }

    private void TakeKey(KeyMove move)
    {
        for (var lane = 0; lane < LaneMax; lane++)
            if (buttonInfoList[lane].KeyCord == move.Key) touches.Add(move.Time, lane, move.IsDown);
    }

    /// <summary>The moment of the song at which the next touch came.</summary>
    private long NextTouch() => touches.Next is { } time ? Player.GetSoundTimeAt(Math.Min(time, Game.Time.RealNow)) : long.MaxValue;

    /// <summary>
    /// Lets the notes come as far as they are at a moment of the song. One that has run out of time makes way for the next of its lane, which may have too.
    /// </summary>
    private void PlayTo(long time)
    {
        NotesTime = Math.Max(NotesTime, time);
        int gone;
        do
        {
            gone = Player.NotesClearCount;
            JudgeNotes(keyInfos);
        }
        while (Player.NotesClearCount != gone);
    }

    private void JudgeNotes(KeyInfo[] keys)
    {
        notesObjPool.CompareTopNode(longNotesObjPool);
        notesObjPool.Update(keys);
        longNotesObjPool.Update(keys);
        notesObjPool.PostUpdate();
        longNotesObjPool.PostUpdate();
    }

    private void PlayItself(long time)
    {
        NotesTime = Math.Max(NotesTime, time);
        UpdateAutoPlay();
        UpdateButtonIcon(ownKeyInfos);
        JudgeNotes(ownKeyInfos);
    }

    /// <summary>Touches every note as early as a perfect touch may be, and lets long ones go when they end: two touches a frame at most.</summary>
    private void UpdateAutoPlay()
    {
        foreach (var key in ownKeyInfos) key.Init();
        var slot = 0;
        for (var i = 0; i < notesObjPool.PoolMax && slot < ownKeyInfos.Length; i++)
        {
            var time = notesObjPool.GetAliveNotesTime(i);
            if (time <= 0 || time > ThresholdTime) continue;
            ownKeyInfos[slot].Press = notesObjPool.GetAliveNotesLine(i);
            ownKeyInfos[slot++].Trigger = true;
        }
        for (var i = 0; i < longNotesObjPool.PoolMax && slot < ownKeyInfos.Length; i++)
        {
            var time = longNotesObjPool.GetAliveNotesTime(i);
            if (time <= -1 || time > ThresholdTime) continue;
            var lane = longNotesObjPool.GetAliveNotesLine(i);
            if (time > 0) (ownKeyInfos[slot].Press, ownKeyInfos[slot].Trigger) = (lane, true);
            else ownKeyInfos[slot].Release = lane;
            slot++;
        }
    }

    private void UpdateButtonIcon(KeyInfo[] keys)
    {
        foreach (var key in keys)
        {
            if (key.Press < 0) continue;
            var lane = buttonInfoList[key.Press];
            if (key.Trigger) lane.TapLineEffect?.Play("TapBright", 0, 0);
            if (lane.TapLineImage is { } line) line.Color = tapColor;
        }
    }
}
