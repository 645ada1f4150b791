using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Knows which telephones are the makers' own, for testing.</summary>
public sealed class DeviceController : Component
{
    /// <summary>A desktop has no name of its own, so all have this.</summary>
    private const string DeviceId = "1234567890123456789";

    public static DeviceController? Instance;

    /// <summary>Ids of the makers' devices.</summary>
    public List<string> TestDevices = [];

    public bool IsTestDevice => TestDevices.Contains(DeviceId);

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }
}
