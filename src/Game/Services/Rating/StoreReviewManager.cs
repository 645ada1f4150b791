using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Has the store ask the player for stars, twice at most: after one early level, and again some sessions later. The
/// question is prepared as such a level begins, and shown once it is won.
/// </summary>
public sealed class StoreReviewManager : Singleton<StoreReviewManager>
{
    /// <summary>Settings key: the session in which the player was last asked for stars.</summary>
    public const string LastSessionKey = "NativeFlowLaunchedSession";

    /// <summary>Settings keys: 1 once the player has been asked for the first time, and for the second.</summary>
    private const string FirstKey = "FirstReviewFlag",
        SecondKey = "SecondReviewFlag";

    private const float LaunchDelay = 0.1f;

    /// <summary>
    /// A level has begun after which the player is asked, and they have not been asked yet. If they lose it, they are
    /// asked once they win it, or another level for which a question is due.
    /// </summary>
    public bool IsPrepared { get; private set; }

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    private static bool IsOn => Remote.StoreReviewSwitch == 1;

    public bool IsFirstReviewDue(int level) =>
        IsOn && Settings.GetInt(FirstKey) == 0 && level == Remote.FirstReviewLevel;

    public bool IsSecondReviewDue(int level)
    {
        if (!IsOn || Settings.GetInt(SecondKey) != 0 || level < Remote.SecondReviewLevel)
            return false;
        var lastSession = Settings.GetInt(LastSessionKey);
        var hasBeenAsked = lastSession > 0;
        return hasBeenAsked && SessionManager.Instance.SessionCount >= lastSession + Remote.SessionsBetweenReviews;
    }

    /// <returns>Whether the player will be asked for stars once they have won this level.</returns>
    public bool PrepareReviewIfDue(int level)
    {
        if (!Internet.IsReachable)
            return false;
        var isDue = IsFirstReviewDue(level) || IsSecondReviewDue(level);
        IsPrepared |= isDue;
        return isDue;
    }

    /// <summary>A level is won: the player is asked a moment later, if <see cref="IsPrepared"/>.</summary>
    public void AskSoon()
    {
        if (IsOn)
            CallLater(nameof(Ask), LaunchDelay);
    }

    public void Ask()
    {
        if (!IsPrepared)
            return;
        IsPrepared = false;
        Online.Send(
            "ask for stars",
            services => services.Review.AskForStars(),
            answer =>
            {
                if (answer.IsDone)
                    MarkAsked();
            },
            RequestTimeout.Player
        );
    }

    private static void MarkAsked()
    {
        Settings.SetInt(LastSessionKey, SessionManager.Instance.SessionCount);
        var isSecond = Settings.GetInt(FirstKey) == 1;
        Settings.SetInt(isSecond ? SecondKey : FirstKey, 1);
    }
}
