using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which kind of cloud this device speaks to, which requests wait to know, and the clock of events.</summary>
public sealed class CloudSession : Singleton<CloudSession>
{
    public enum CloudUserKind
    {
        /// <summary>Only in the moment before this session is enabled.</summary>
        NotDefined = 0,

        /// <summary>Counts the device as a tester's. Nothing in this edition of the game sets it.</summary>
        Local = 1,

        /// <summary>The cloud of all players, or the world on this machine in its place.</summary>
        Live = 2,
    }

    /// <summary>
    /// When an event ends goes by the trusted clock, which the player cannot set. Which events run, and all dates that
    /// are sent, go by <see cref="GetUtcNow"/>.
    /// </summary>
    public static bool UsesTrustedClock => true;

    /// <summary>
    /// For a cloud that is only tried out: the game writes what it asks into its log, reads other buckets, and sends no
    /// comments of players.
    /// </summary>
    public static bool IsTrialCloud => false;

    /// <summary>Requests wait until this is known.</summary>
    public CloudUserKind UserKind { get; private set; }

    /// <summary>Written into the player's row; nothing ever fills it.</summary>
    public string IpAddress = "";

    /// <summary>The kind of cloud is known, and the gateway is to begin a session.</summary>
    public static event Action? OnUserKnown;

    /// <summary>The device's clock.</summary>
    public static DateTime GetUtcNow() => Clock.Utc;

    /// <summary>The present day, as rows of the cloud have it, such as "2027-01-02".</summary>
    internal static string Today => GetUtcNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    internal static void TellUserKnown() => Listeners.Call(OnUserKnown);

    protected override void OnEnable() => StartRoutine(SettleUserKind(null));

    /// <summary>Sets <see cref="UserKind"/> at once, and tells it a frame later.</summary>
    public IEnumerator<Wait> SettleUserKind(Action<CloudUserKind>? callback)
    {
        UserKind = CloudUserKind.Live;
        yield return Wait.Frame;
        callback?.Invoke(UserKind);
    }
}
