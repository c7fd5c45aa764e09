namespace Tivane.Engine;

/// <summary>Finds and calls the components that handle pointer events.</summary>
internal static class Handlers
{
    /// <summary>Returns the nearest object, from the given one upwards, that has an active component of type T.</summary>
    public static SceneObject? Find<T>(SceneObject? from) where T : class
    {
        for (var at = from; at is not null; at = at.Parent)
            if (Has<T>(at)) return at;
        return null;
    }

    /// <summary>
    /// Calls all active components of type T on an object. If one of them throws, the exception is logged and the others are still called.
    /// </summary>
    public static void Call<T>(SceneObject? on, PointerEvent pointer, Action<T, PointerEvent> call) where T : class
    {
        for (var i = 0; i < on?.Components.Count; i++)
        {
            if (on.Components[i] is not T handler || !on.Components[i].IsActive) continue;
            try
            {
                call(handler, pointer);
            }
            catch (Exception exception)
            {
                Game.Log.Exception(exception, $"in {typeof(T).Name[1..]} of {handler}");
            }
        }
    }

    private static bool Has<T>(SceneObject at) where T : class
    {
        for (var i = 0; i < at.Components.Count; i++)
            if (at.Components[i] is T && at.Components[i].IsActive) return true;
        return false;
    }
}
