namespace Tivane;

public sealed partial class SoundGameSystem
{
    private void ReadTouches()
    {
        foreach (var key in keyInfos) key.Init();
        if (IsAutomatic) UpdateAutoPlay();
        else if (IsCompletePlayWait())
        {
            UpdateKeyInfo();
            // What is touched during a pause touches no note.
            if (!pauseFlag) Player.RecordOrReplay(keyInfos);
        }
    }

    /// <summary>The two lanes that were pressed last, and the first two that were let go in this frame.</summary>
    private void UpdateKeyInfo()
    {
        foreach (var lane in buttonInfoList)
            if (lane.Button is not null) lane.UpdatePressDeltaTime();
        keyInfos[0].Press = LastPressed(except: -1);
        keyInfos[1].Press = keyInfos[0].Press < 0 ? -1 : LastPressed(except: keyInfos[0].Press);
        foreach (var key in keyInfos) key.Trigger = key.Press >= 0 && buttonInfoList[key.Press].Trigger;
        var slot = 0;
        for (var lane = 0; lane < LaneMax && slot < keyInfos.Length; lane++)
            if (buttonInfoList[lane].Release) keyInfos[slot++].Release = lane;
    }

    private int LastPressed(int except)
    {
        var found = -1;
        for (var lane = 0; lane < LaneMax; lane++)
        {
            var held = buttonInfoList[lane].PressDeltaTime;
            if (lane != except && held != 0 && (found < 0 || held < buttonInfoList[found].PressDeltaTime)) found = lane;
        }
        return found;
    }

    /// <summary>Touches every note as early as a perfect touch may be, and lets long ones go when they end: two touches a frame at most.</summary>
    private void UpdateAutoPlay()
    {
        var slot = 0;
        for (var i = 0; i < notesObjPool.PoolMax && slot < keyInfos.Length; i++)
        {
            var time = notesObjPool.GetAliveNotesTime(i);
            if (time <= 0 || time > ThresholdTime) continue;
            keyInfos[slot].Press = notesObjPool.GetAliveNotesLine(i);
            keyInfos[slot++].Trigger = true;
        }
        for (var i = 0; i < longNotesObjPool.PoolMax && slot < keyInfos.Length; i++)
        {
            var time = longNotesObjPool.GetAliveNotesTime(i);
            if (time <= -1 || time > ThresholdTime) continue;
            var lane = longNotesObjPool.GetAliveNotesLine(i);
            if (time > 0) (keyInfos[slot].Press, keyInfos[slot].Trigger) = (lane, true);
            else keyInfos[slot].Release = lane;
            slot++;
        }
    }

    private void UpdateButtonIcon()
    {
        foreach (var key in keyInfos)
        {
            if (key.Press < 0) continue;
            var lane = buttonInfoList[key.Press];
            if (key.Trigger) lane.TapLineEffect?.Play("TapBright", 0, 0);
            if (lane.TapLineImage is { } line) line.Color = tapColor;
        }
    }
}
