using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Counts the player's sessions: one begins with the game, and one whenever the player returns to it after a while.
/// Much else asks how many there were, such as offers, clips and the questions for a rating.
/// </summary>
public sealed class SessionManager : Singleton<SessionManager>
{
    /// <summary>Settings key: how many sessions the player has had on this device.</summary>
    internal const string CountKey = "SessionCount";

    /// <summary>
    /// Settings key: how many sessions the player has had, on all their devices. This one takes the number over from
    /// the cloud when they have come further elsewhere.
    /// </summary>
    internal const string PlayersCountKey = "NewSessionCount";

    /// <summary>
    /// A player who was away for longer begins a new session. For other games, OtherGamesLimit.MinAbsence is the same.
    /// </summary>
    private const float MaxAbsence = 120;

    /// <summary>When the player left the game, in seconds since its start; null while they are here.</summary>
    private float? leftAt;

    /// <summary>The number of this session on this device: 1 in the first one.</summary>
    public int SessionCount => Math.Max(Settings.GetInt(CountKey), 1);

    /// <summary>How many sessions the player has had on all their devices.</summary>
    public int PlayersSessionCount => Settings.GetInt(PlayersCountKey);

    protected override void OnStart() => CountSession();

    /// <summary>
    /// Counts a session that begins, and tells those who count something for each session. For one that begins after a
    /// pause see <see cref="StartNextSession"/>, which does more.
    /// </summary>
    public void CountSession()
    {
        Settings.SetInt(CountKey, Settings.GetInt(CountKey) + 1);
        Settings.SetInt(PlayersCountKey, PlayersSessionCount + 1);
        ClipWatching.OnSessionStarted();
        ClipFrequency.OnSessionStarted(SessionCount);
    }

    protected override void OnPause(bool paused)
    {
        var now = MathF.Ceiling(Clock.RealTime);
        if (paused)
        {
            leftAt ??= now;
        }
        else if (leftAt is { } left)
        {
            leftAt = null;
            OnReturn(secondsAway: now - left);
        }
    }

    private void OnReturn(float secondsAway)
    {
        if (secondsAway > MaxAbsence)
            StartNextSession();
        StartAnalyticsIfAllowed();
    }

    /// <summary>
    /// The player was away for long. Offers may be shown again, and the cloud is asked for what is new.
    /// </summary>
    public void StartNextSession()
    {
        CountSession();
        // A player who is still reading the terms has no profile yet, and what follows needs one.
        if (UserProfile.Instance == null)
            return;
        OfferPopups.StartSession();
        StarterPackController.Instance.UpdateAvailability();
        if (GameSwitches.IsCloudEnabled)
            AskCloudForNews();
    }

    private static void AskCloudForNews()
    {
        CloudGateway.Instance.BeginSession();
        // The player may have played on another device meanwhile.
        CloudGateway.Instance.CatchUp.BeginSession();
    }

    /// <summary>
    /// Begins to measure if the player has agreed to it. If it has begun already, this changes nothing; but there may
    /// have been no network until now.
    /// </summary>
    private static void StartAnalyticsIfAllowed()
    {
        if (UserProfile.Instance == null || !Internet.IsReachable)
            return;
        GameTelemetry.ApplyConsent();
        FirebaseController.Instance.StartAnalyticsIfAllowed();
    }
}
