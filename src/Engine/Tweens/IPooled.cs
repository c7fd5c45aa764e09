namespace Tivane.Engine;

internal interface IPooled
{
    /// <summary>
    /// Clears all values and references before the object returns to the pool, so that it keeps nothing in memory and its next use starts clean.
    /// </summary>
    void Reset();

    /// <summary>Id of the current use; 0 once the object can return to the pool.</summary>
    int Id { get; }
}
