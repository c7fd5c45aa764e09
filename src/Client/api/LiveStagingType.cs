namespace Tivane;

/// <summary>How elaborate the show on stage is during a song.</summary>
public enum LiveStagingType
{
    Poor = 1,
    Normal = 2,
    Good = 3,
}
