using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Has the store ask the player for stars, twice at most: after one early level, and again some sessions later. The
/// question is prepared as such a level begins, and shown once it is won.
/// </summary>
public sealed class StoreReviewManager : Singleton<StoreReviewManager>
{
    /// <summary>Settings key: the session in which the player was last asked for stars.</summary>
    public const string LastSession = "NativeFlowLaunchedSession";

    /// <summary>Settings keys: 1 once the player has been asked for the first time, and for the second.</summary>
    private const string FirstKey = "FirstReviewFlag",
        SecondKey = "SecondReviewFlag";

    private const float Delay = 0.1f;

    /// <summary>The question is prepared, and has not been shown yet.</summary>
    public bool IsAllowed { get; private set; }

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    private static bool IsOn => Remote.StoreReviewSwitch == 1;

    public bool IsFirstReviewDue(int level) =>
        IsOn && Settings.GetInt(FirstKey) == 0 && level == Remote.FirstReviewLevel;

    public bool IsSecondReviewDue(int level)
    {
        if (!IsOn || Settings.GetInt(SecondKey) != 0 || level < Remote.SecondReviewLevel)
            return false;
        var last = Settings.GetInt(LastSession);
        return last > 0 && SessionManager.Instance.SessionCount >= last + Remote.SessionsBetweenReviews;
    }

    /// <returns>Whether the player will be asked for stars once they have won this level.</returns>
    public bool PrepareReviewIfDue(int level)
    {
        if (!Internet.IsReachable || (!IsFirstReviewDue(level) && !IsSecondReviewDue(level)))
            return false;
        RequestReviewFlow();
        return true;
    }

    public void RequestReviewFlow()
    {
        if (Settings.GetInt(SecondKey) == 0)
            IsAllowed = Internet.IsReachable && IsOn;
    }

    public void LaunchReviewFlow()
    {
        if (IsOn)
            CallLater(nameof(Launch), Delay);
    }

    public void Launch()
    {
        if (!IsAllowed)
            return;
        IsAllowed = false;
        Online.Ask(
            "ask for stars",
            services => services.Review.Ask(),
            answer =>
            {
                if (answer.IsDone)
                    NoteAsked();
            },
            RequestTimeout.Player
        );
    }

    private static void NoteAsked()
    {
        Settings.SetInt(LastSession, SessionManager.Instance.SessionCount);
        var isSecond = Settings.GetInt(FirstKey) == 1;
        Settings.SetInt(isSecond ? SecondKey : FirstKey, 1);
    }
}
