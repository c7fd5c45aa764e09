namespace Tivane;

/// <summary>
/// The steps of the tutorial. Its first part ends at <see cref="EndPart1"/>; the second part is the player's first visit to the home screen. Two
/// numbers have two names each, because the end of a story and the step after it are the same there.
/// </summary>
public enum TutorialProgress
{
    InputUser = 1,
    Scenario001 = 1000,
    ScenarioResult001 = 1010,
    Scenario002 = 1020,
    ScenarioResult002 = 1030,
    Scenario003 = 1040,
    ScenarioResult003 = 2000,
    LiveSkip = 2000,
    LiveTimingAdjust = 2010,
    LiveMusicSelect = 2020,
    LiveSupportSelect = 2030,
    LiveDeckSelect = 2040,
    LiveDescription = 2050,
    LivePlay = 2060,
    LiveResult = 2070,
    Scenario004 = 3000,
    ScenarioResult004 = 3010,
    Scenario005 = 3020,
    ScenarioResult005 = 4000,
    Part1Complete = 4000,
    EndPart1 = 99999,
    HomeBeginnerMission = 104000,
    BeginnerMissionMessage = 104010,
    End = 99999999,
}
