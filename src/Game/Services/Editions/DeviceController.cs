using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Knows which telephones are the makers' own, for testing.</summary>
public sealed class DeviceController : Component
{
    public static DeviceController? Instance;

    /// <summary>Ids of the makers' devices.</summary>
    public List<string> TestDevices = [];

    public bool IsTestDevice => TestDevices.Contains(DeviceScreen.DeviceId);

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }
}
