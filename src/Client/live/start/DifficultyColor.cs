/*
 * Turns a difficulty into a plain RGB number by looking up its enum colour in a fixed table.
 */
namespace Tivane;

/// <summary>The colour of each difficulty, as 0xRRGGBB.</summary>
public enum DifficultyColor
{
    Easy = 0x74D443,
    Normal = 0xFF8E32,
    Hard = 0xFF6673,
    Expert = 0xC88ED4,
}

public static partial class ColorHelper
{
    private static readonly Dictionary<DifficultyType, DifficultyColor> difficultyColors = new()
    {
        [DifficultyType.Easy] = DifficultyColor.Easy,
        [DifficultyType.Normal] = DifficultyColor.Normal,
        [DifficultyType.Hard] = DifficultyColor.Hard,
        [DifficultyType.Expert] = DifficultyColor.Expert,
    };

    /// <summary>
    /// A difficulty without an entry in the table throws KeyNotFoundException, so a new one needs a
    /// row there too.
    /// </summary>
    public static int GetDifficultyColor(DifficultyType type) => (int)difficultyColors[type];
}
