using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Whether the cloud's user is known, and the clock of events.</summary>
public sealed class CloudSession : Singleton<CloudSession>
{
    public enum CloudUserKind
    {
        NotDefined = 0,
        Local = 1,
        Live = 2,
    }

    /// <summary>The ends of events go by the trusted clock.</summary>
    public static bool UsesTrustedClock => true;

    /// <summary>For a cloud that is only tried out: its log is written, other buckets are read, and players' comments are not sent.</summary>
    public static bool IsTrialCloud => false;

    /// <summary>Requests wait until this is known.</summary>
    public CloudUserKind UserKind { get; private set; }

    /// <summary>Written into the player's row; nothing ever fills it.</summary>
    public string IpAddress = "";

    /// <summary>The gateway is to begin anew.</summary>
    public static event Action? OnUserKnown;

    /// <summary>The device's clock. Which events run, and dates in the cloud's rows, go by it.</summary>
    public static DateTime GetUtcNow() => Clock.Utc;

    internal static void TellUserKnown() => Listeners.Call(OnUserKnown);

    protected override void OnEnable() => StartRoutine(SettleUserKind(null));

    /// <summary>Settles the state at once and tells it a frame later.</summary>
    public IEnumerator<Wait> SettleUserKind(Action<CloudUserKind>? callback)
    {
        UserKind = CloudUserKind.Live;
        yield return Wait.Frame;
        callback?.Invoke(UserKind);
    }
}
