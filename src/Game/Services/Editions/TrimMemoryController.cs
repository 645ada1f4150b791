using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives memory back when a telephone asks for it. Only editions for telephones have this component in a template.
/// </summary>
public sealed class TrimMemoryController : Component
{
    /// <summary>How urgently the system asks, as the numbers that it sends.</summary>
    private const string Low = "10",
        CriticallyLow = "15";

    public static TrimMemoryController? Instance;

    protected override void OnCreate()
    {
        Object.OutlivesScenes = true;
        if (Instance == null)
            Instance = this;
    }

    /// <summary>The system calls this by its name.</summary>
    public void OnTrimMemory(string urgency)
    {
        var isMemoryShort = urgency is Low or CriticallyLow;
        if (isMemoryShort && UserProfile.Instance != null)
            SpareMemory.Release();
    }

    /// <summary>Always true, because nothing here measures it.</summary>
    public bool IsMemoryAvailable() => true;
}
