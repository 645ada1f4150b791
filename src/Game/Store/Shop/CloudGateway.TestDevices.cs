using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Finds out whether this device belongs to a tester.</summary>
public sealed partial class CloudGateway
{
    private const string TestDeviceKey = "isLocalTestDevice";

    /// <summary>1 for a tester's device, 0 for any other, -1 until that is known.</summary>
    public static int TestDeviceState => Settings.GetInt(TestDeviceKey, -1);

    /// <summary>
    /// Says no as long as the answer is not known, but looks for it then: the next call may have another answer.
    /// </summary>
    public bool IsTestDevice()
    {
        if (TestDeviceState == -1)
            FindTestDeviceState();
        return TestDeviceState == 1;
    }

    private void FindTestDeviceState()
    {
        switch (CloudSession.Instance.UserKind)
        {
            case CloudSession.CloudUserKind.Local:
                StoreTestDeviceState(isTesters: true);
                break;
            case CloudSession.CloudUserKind.Live:
                AdvertIdController.Instance.FetchAdvertisingId();
                FetchTestDeviceState(AdvertIdController.Instance.AdvertisingId);
                break;
        }
    }

    /// <summary>Looks for the device in the makers' list of testers.</summary>
    public void FetchTestDeviceState(string advertisingId)
    {
        var isListed = false;
        ReadRows(
            "DevicesInfo",
            index: null,
            new Row { ["AdvertiseId"] = advertisingId },
            _ => isListed = true,
            _ => StoreTestDeviceState(isListed)
        );
    }

    private static void StoreTestDeviceState(bool isTesters) => Settings.SetInt(TestDeviceKey, isTesters ? 1 : 0);
}
