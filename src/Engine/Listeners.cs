namespace Pelloria.Engine;

/// <summary>
/// Raises events of the game: listeners may come and go meanwhile, one that fails does not stop the others, and methods
/// of destroyed objects are no longer called.
/// </summary>
public static class Listeners
{
    public static void Call(Action? listeners)
    {
        if (listeners is null)
            return;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            if (IsAlive(listener))
                CallGuarded(listener, listener);
    }

    public static void Call<T>(Action<T>? listeners, T value)
    {
        if (listeners is null)
            return;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            if (IsAlive(listener))
                CallGuarded(() => listener(value), listener);
    }

    public static void Call<T1, T2>(Action<T1, T2>? listeners, T1 first, T2 second)
    {
        if (listeners is null)
            return;
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            if (IsAlive(listener))
                CallGuarded(() => listener(first, second), listener);
    }

    private static bool IsAlive(Delegate listener) => listener.Target is not EngineObject { IsDestroyed: true };

    /// <param name="listener">Who is called, for the log.</param>
    private static void CallGuarded(Action call, Delegate listener)
    {
        try
        {
            call();
        }
        catch (Exception e)
        {
            var place = listener.Target is Component on ? $" on {on.Object.Path}" : "";
            Log.Fault(e, $"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}{place}");
        }
    }
}
