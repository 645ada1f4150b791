using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The store's own question for stars: after one early level, and once more some sessions later. It is prepared when such a level
/// begins and shown when it is won.
/// </summary>
public sealed class StoreReviewManager : Singleton<StoreReviewManager>
{
    /// <summary>The session in which stars were last asked for.</summary>
    public const string LastSession = "NativeFlowLaunchedSession";

    private const string First = "FirstReviewFlag", Second = "SecondReviewFlag";
    private const float Delay = 0.1f;

    /// <summary>The store has allowed it to be shown.</summary>
    public bool IsAllowed;

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    private static bool IsOn => Remote.nativereview_google_enabled == 1;

    public bool IsFirstReviewDue(int level) => IsOn && Settings.GetInt(First) == 0 && level == Remote.first_review_lv_no;

    public bool IsSecondReviewDue(int level) =>
        IsOn && Settings.GetInt(LastSession) is > 0 and var last && SessionManager.Instance.SessionCount >= last + Remote.second_review_session_count
        && level >= Remote.second_review_lv_no && Settings.GetInt(Second) == 0;

    /// <summary>Whether a level can end in a review; if so, it is prepared.</summary>
    public bool PrepareReviewIfDue(int level)
    {
        if (!Internet.IsReachable || (!IsFirstReviewDue(level) && !IsSecondReviewDue(level))) return false;
        RequestReviewFlow();
        return true;
    }

    public void RequestReviewFlow()
    {
        if (Settings.GetInt(Second) == 0) IsAllowed = Internet.IsReachable && IsOn;
    }

    public void LaunchReviewFlow()
    {
        if (IsOn) CallLater(nameof(Launch), Delay);
    }

    public void Launch()
    {
        if (!IsAllowed) return;
        IsAllowed = false;
        Online.Ask("ask for stars", services => services.Review.Ask(), answer =>
        {
            if (!answer.IsDone) return;
            Settings.SetInt(LastSession, SessionManager.Instance.SessionCount);
            Settings.SetInt(Settings.GetInt(First) == 1 ? Second : First, 1);
        }, RequestTimeout.Player);
    }
}
