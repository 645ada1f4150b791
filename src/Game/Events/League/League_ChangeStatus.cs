/*
 * Tells the player which league they are in and whether they rose, fell or stayed, or welcomes
 * them once. OnCreate picks between the two from saved settings, and OnEnable relies on that
 * choice to fill in the texts and badge. A result is also applied to the league here, and a next
 * tournament may be looked for; the welcome does neither. Once the window has closed,
 * IWindow.OnClosed opens at most one follow-up.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The news about the player's league after a tournament. Once, before the first one, it welcomes the player to the leagues.</summary>
public sealed class League_ChangeStatus : Component, IWindow
{
    private const float LookDelay = 0.5f, GrowTime = 0.7f;

    public ImageView? img_league;
    public TextView? txt_msg, txt_title, txt_league, txt_button;

    [Names(NameOf.Sound)]
    public string fireWorks = "";

    private bool IsFirstlauchPopup;

    private static LeagueManager League => LeagueManager.Instance;

    protected override void OnCreate()
    {
        // A result whose prize is claimed is told first, and the welcome later. Without a claim it must not count yet.
        IsFirstlauchPopup = Settings.GetInt(LeagueManager.WelcomeKey) == 1 && Settings.GetInt(LeagueManager.ClaimedKey) != 1;
        // With the key at 1 and a claim pending, the key stays 1, so a later window can still
        // welcome. A missing key becomes 2, which rules the welcome out.
        if (IsFirstlauchPopup || !Settings.Has(LeagueManager.WelcomeKey)) Settings.SetInt(LeagueManager.WelcomeKey, 2);
    }

    protected override void OnEnable()
    {
        // OnCreate has read this key already; deleting it keeps one claim from putting off the
        // welcome again.
        Settings.Delete(LeagueManager.ClaimedKey);
        // The welcome counts as a rise, so it shares the title, screen name and animation of one.
        // The change is read before ApplyResult, the league's name after it.
        var change = IsFirstlauchPopup ? 1 : League.ResultChange;
        if (!IsFirstlauchPopup) League.ApplyResult();
        var name = LeagueBadges.NameOf(League.CurrentLeagueType);
        var (title, message, screen) = change switch
        {
            > 0 => ("txt_congratulations", "txt_leagueUp", "league_upgrade"),
            < 0 => ("txt_sory", "txt_leagueDown", "league_downgrade"),
            _ => ("txt_welldone", "txt_Sameleague", "league_samestatus"),
        };
        if (txt_title != null) txt_title.setTextWithID(title, false);
        if (txt_msg != null) txt_msg.setFormattedTextWithID(IsFirstlauchPopup ? "txt_leagueWelcome" : message, new TextFormation("###", name));
        if (txt_league != null) txt_league.Text = name;
        if (txt_button != null && change < 0) txt_button.setTextWithID("ok", false);
        if (img_league != null) img_league.Sprite = LeagueBadges.PictureOf(League.CurrentLeagueType);
        Analytics.Instance.LogScreenName(screen);
        if (change > 0)
        {
            // Hidden until the delayed call, which finds StartAnimationForUpgrade by its name.
            if (img_league != null) img_league.Object.SetActive(false);
            CallLater(nameof(StartAnimationForUpgrade), LookDelay);
        }

        if (!IsFirstlauchPopup) LookForNextTournament();
    }

    public void StartAnimationForUpgrade()
    {
        if (img_league != null)
        {
            // Scaled to zero before it is shown, so the badge doesn't flash at full size.
            img_league.Object.LocalScale = default;
            img_league.Object.SetActive(true);
            img_league.Object.DoScale(1, GrowTime).SetEase(Ease.OutBack);
        }

        Object.audio_playOneShot(fireWorks);
    }

    private static void LookForNextTournament()
    {
        // The checks stop at the first failure, so the second TakeUpPlace runs only if the first
        // returned 0. The level must exceed the minimum: with 20, level 21 passes and 20 doesn't.
        if (StarTournamentController.Instance.TakeUpPlace() == 0 && TournamentController.Instance.TakeUpPlace() == 0 && !League.DoEntryCountStarted
            && FirebaseController.Instance.remoteConfig.league_tournament_min_level < UserProfile.LastUnlokedLevel) DataBaseManager.instance.GetLeaderBoardTournamentDetails();
    }

    public void OnOkButtonPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.green_button_type_2, nameof(OnClose));

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnInfoButtonPressed(Button button)
    {
        if (this.TryTap(button, GameUIController.ButtonTypes.close_button)) League.DisplayLeagueInfoPopup(true);
    }

    public void OnClose() => StackManager.instance.Close(Object);

    /// <summary>The list that was put off opens now; whoever is new may choose a name first.</summary>
    void IWindow.OnClosed()
    {
        if (League.doShowLeaderboardScreen) League.DisplayWaitingList();
        else if (IsFirstlauchPopup && StarTournamentTimerController.Instance.TournamentRemainingTime > 0 && !LeagueManager.HasOwnName)
            League.DisplayNameEntry();
    }
}
