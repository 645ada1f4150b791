using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Finds out whether this device belongs to a tester.</summary>
public sealed partial class CloudGateway
{
    private const string TestDeviceKey = "isLocalTestDevice";

    /// <summary>
    /// Null until <see cref="LookUpTestDevice"/> has found out. The settings have 1 for yes, 0 for no.
    /// </summary>
    public static bool? IsTestDevice =>
        Settings.GetInt(TestDeviceKey, -1) switch
        {
            1 => true,
            0 => false,
            _ => null,
        };

    /// <summary>
    /// Finds out what <see cref="IsTestDevice"/> says from then on. The cloud answers a moment later.
    /// </summary>
    public void LookUpTestDevice()
    {
        if (IsTestDevice is not null)
            return;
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
