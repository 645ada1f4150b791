using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Whether the device is one of the maker's own.</summary>
public sealed class DeviceController : Component
{
    public static DeviceController? instance;

    /// <summary>Numbers of their devices.</summary>
    public List<string> lstTestingDevice = [];

    public bool isTestingDevice;

    protected override void OnCreate()
    {
        if (instance == null) instance = this;
    }

    protected override void OnEnable() => isTestingDevice = lstTestingDevice.Contains(DeviceScreen.DeviceId);
}
