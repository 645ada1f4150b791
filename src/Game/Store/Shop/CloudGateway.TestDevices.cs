using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Finds out whether this device belongs to a tester.</summary>
public sealed partial class CloudGateway
{
    private const string TestDeviceKey = "isLocalTestDevice";

    /// <summary>1 for a tester's device, 0 for any other, -1 until that is known.</summary>
    public static int TestDeviceState => Settings.GetInt(TestDeviceKey, -1);

    /// <summary>Says no as long as the answer is not known, and asks the cloud for it.</summary>
    public bool IsTestDevice()
    {
        if (TestDeviceState != -1)
            return TestDeviceState == 1;
        switch (CloudSession.Instance.UserKind)
        {
            case CloudSession.CloudUserKind.Local:
                KeepTestDevice(true);
                break;
            case CloudSession.CloudUserKind.Live:
                AdvertIdController.Instance.FetchAdvertisingId();
                FetchTestDeviceState(AdvertIdController.Instance.AdvertisingId);
                break;
        }

        return TestDeviceState == 1;
    }

    /// <summary>Looks for the device in the makers' list of testers.</summary>
    public void FetchTestDeviceState(string advertisingId)
    {
        var found = false;
        ReadRows(
            "DevicesInfo",
            null,
            new Row { ["AdvertiseId"] = advertisingId },
            _ => found = true,
            _ => KeepTestDevice(found)
        );
    }

    private static void KeepTestDevice(bool isTesters) => Settings.SetInt(TestDeviceKey, isTesters ? 1 : 0);
}
