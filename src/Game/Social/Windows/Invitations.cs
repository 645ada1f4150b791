using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts the starts of the game with a network, and knows when friends may be invited.</summary>
public sealed class FrequencyManager : Singleton<FrequencyManager>
{
    public const string LaunchKey = "appLaunchCount";

    private const float CountDelay = 0.2f, InviteDelay = 10;

    /// <summary>This start has been counted.</summary>
    public bool isFacebookAppLunch;

    /// <summary>Friends may be invited: not right after the start, and not right after they have been.</summary>
    public bool isInviteDialog;

    public static FrequencyManager instance => Instance;

    protected override void OnStart()
    {
        if (!GameEditor.withCreator) CallLater(nameof(ShowAdOnAppLuanch), CountDelay);
    }

    public void ShowAdOnAppLuanch()
    {
        if (isFacebookAppLunch || !Internet.IsReachable) return;
        isFacebookAppLunch = true;
        Settings.CountUp(LaunchKey);
        CallLater(nameof(EnableInvite), InviteDelay);
    }

    public void EnableInvite()
    {
        CancelCalls(nameof(EnableInvite));
        isInviteDialog = true;
    }
}
