namespace Tivane;

/// <summary>How much of a show a live's stage is.</summary>
public enum LiveStagingType
{
    Poor = 1,
    Normal = 2,
    Good = 3,
}
