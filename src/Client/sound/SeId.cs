/*
 * Gives sound effects fixed numbers, which SoundHelper.GetSeCueName turns into cue names by
 * writing out their digits, so changing a value selects another cue.
 */
namespace Tivane;

/// <summary>Sound effects. Each value is the name of the effect's cue.</summary>
public enum SeId
{
    /// <summary>
    /// Has no special case in GetSeCueName, which would return "0" for it.
    /// </summary>
    None = 0,
    SeCheck = 660000001,
    SeOk = 660000002,
    SeCancel = 660000003,
    SeTab = 660000004,
    SeArrive = 660000005,
    SeCheer = 660000021,
    SeHall = 660000024,
    SeOnStage = 660000025,
    SeCall = 660000026,
    SeRank = 660000027,
    SeAdjustHat = 660000037,
    SeAdjustCrash = 660000038,
    SeReward = 660000041,
    SeLevelUp = 660000042,
    SeCount = 660000043,
    SeReceive = 660000044,
    SeStamp = 660000045,
    SeLeave = 660000048,
    SePage = 660000061,
    SeJingle = 660000071,
}
