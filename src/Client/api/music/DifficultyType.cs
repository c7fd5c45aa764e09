/*
 * Numbers the difficulties upwards from 1, so an unset field (0) names none.
 */
namespace Tivane;

public enum DifficultyType
{
    Easy = 1,
    Normal = 2,
    Hard = 3,
    Expert = 4,
}
