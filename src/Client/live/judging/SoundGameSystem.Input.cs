namespace Tivane;

public sealed partial class SoundGameSystem
{
    private readonly LaneTouches touches = new();

    /// <summary>The player's touches, by which the notes are judged: the lane that was pressed last, and the one before it.</summary>
    private readonly KeyInfo[] keyInfos = [new(), new()];

    /// <summary>The touches that automatic play generates in place of the player's.</summary>
    private readonly KeyInfo[] autoKeyInfos = [new(), new()];

    /// <summary>
    /// Judges the notes once for each touch since the last frame, at the positions that they had when the screen was touched. So the frame rate
    /// doesn't influence the result, and no note counts as missed while its touch is still in the input queue.
    /// </summary>
    private void JudgeFrame()
    {
        for (var i = 0; i < Game.Input.KeyMoves.Count; i++) TakeKey(Game.Input.KeyMoves[i]);
        var replay = Player.Replay;
        var isReplayed = replay?.IsNowPlay() == true;
        // Touches hit no note in automatic play, during the opening and in a pause.
        var isRead = !IsAutomatic && !pauseFlag && IsCompletePlayWait();
        if (isReplayed) touches.Clear();
        else if (!isRead) touches.Skip(keyInfos);
        // The notes are judged up to the beginning of this frame (RealNow), or up to the first input that was postponed to the next frame
        // (WaitingSince). Both are on the clock of Time.RealMoment, like the times of the touches.
        var end = Player.GetSoundTimeAt(Math.Min(Game.Input.WaitingSince ?? double.MaxValue, Game.Time.RealNow));
        if (isRead)
        {
            // Does nothing unless touches are being recorded. This call records which lanes are held after a time in which touches hit no notes, such
            // as a pause.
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
        if (IsAutomatic) PlayAutomatically(end);
        else PlayTo(end);
        UpdateButtonIcon(keyInfos);
    }

    private void TakeKey(KeyMove move)
    {
        for (var lane = 0; lane < LaneMax; lane++)
            if (buttonInfoList[lane].KeyCord == move.Key) touches.Add(move.Time, lane, move.IsDown);
    }

    /// <summary>
    /// Time of the song, in milliseconds, at which the next queued touch was made; <see cref="long.MaxValue"/> without one. A touch that was made
    /// after the beginning of this frame counts as made at its beginning.
    /// </summary>
    private long NextTouch() => touches.Next is { } time ? Player.GetSoundTimeAt(Math.Min(time, Game.Time.RealNow)) : long.MaxValue;

    /// <summary>
    /// Advances the notes to the given time of the song, in milliseconds, and judges them. When a missed note is removed, the next one of its lane
    /// may be overdue too: so the judging is repeated until no more notes are removed.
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

    private void PlayAutomatically(long time)
    {
        NotesTime = Math.Max(NotesTime, time);
        UpdateAutoPlay();
        UpdateButtonIcon(autoKeyInfos);
        JudgeNotes(autoKeyInfos);
    }

    /// <summary>
    /// Generates the touches of automatic play: hits each note at the earliest time that counts as perfect, and releases long notes at their end. At
    /// most two touches per frame.
    /// </summary>
    private void UpdateAutoPlay()
    {
        foreach (var key in autoKeyInfos) key.Init();
        var slot = 0;
        for (var i = 0; i < notesObjPool.PoolMax && slot < autoKeyInfos.Length; i++)
        {
            var time = notesObjPool.GetAliveNotesTime(i);
            if (time <= 0 || time > ThresholdTime) continue;
            autoKeyInfos[slot].Press = notesObjPool.GetAliveNotesLine(i);
            autoKeyInfos[slot++].Trigger = true;
        }
        for (var i = 0; i < longNotesObjPool.PoolMax && slot < autoKeyInfos.Length; i++)
        {
            var time = longNotesObjPool.GetAliveNotesTime(i);
            if (time <= -1 || time > ThresholdTime) continue;
            var lane = longNotesObjPool.GetAliveNotesLine(i);
            if (time > 0) (autoKeyInfos[slot].Press, autoKeyInfos[slot].Trigger) = (lane, true);
            else autoKeyInfos[slot].Release = lane;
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
