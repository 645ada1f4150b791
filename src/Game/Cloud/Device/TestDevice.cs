using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Finds out whether this device belongs to a tester.</summary>
internal static class TestDevice
{
    internal const string Key = "isLocalTestDevice";

    /// <summary>
    /// Null until <see cref="LookUp"/> has found out. The settings have 1 for yes, 0 for no.
    /// </summary>
    internal static bool? BelongsToTester =>
        Settings.GetInt(Key, -1) switch
        {
            1 => true,
            0 => false,
            _ => null,
        };

    /// <summary>
    /// Finds out what <see cref="BelongsToTester"/> says from then on. The cloud answers a moment later.
    /// </summary>
    internal static void LookUp()
    {
        if (BelongsToTester is not null || !CloudSession.Instance.IsOpen)
            return;
        LookUpInList(BuildInfo.AdvertisingId);
    }

    /// <summary>
    /// Looks for the device in the makers' list of testers. If the cloud does not answer, the question stays open.
    /// </summary>
    internal static void LookUpInList(string advertisingId)
    {
        var device = new Row { ["AdvertiseId"] = advertisingId };
        Online.Send(
            "look for a tester's device",
            services => services.Tables.Query("DevicesInfo", index: null, device),
            answer =>
            {
                if (answer.Value is { } found)
                    Settings.SetInt(Key, found.Rows.Count > 0 ? 1 : 0);
            }
        );
    }
}
