using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives memory back when the system asks for it.</summary>
public sealed class TrimMemoryController : Component
{
    private const string Low = "10", CriticallyLow = "15";

    public static TrimMemoryController? Instance;

    protected override void OnCreate()
    {
        Object.OutlivesScenes = true;
        if (Instance == null) Instance = this;
    }

    /// <param name="message">How urgent it is, as a number.</param>
    public void OnTrimMemory(string message)
    {
        if (message is Low or CriticallyLow && UserProfile.instance != null) UserProfile.instance.ReleaseAllMemeory();
    }

    /// <summary>Nobody answers otherwise.</summary>
    public bool IsMemoryAvailable() => true;
}
