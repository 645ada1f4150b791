using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the player after a tournament whether they have risen into the next league, fallen, or stayed. Once, before
/// the first tournament, the same window welcomes them to the leagues.
/// </summary>
public sealed class LeagueChangeWindow : Component, IWindow
{
    /// <summary>Seconds until the shield of a higher league appears.</summary>
    private const float ShieldDelay = 0.5f;

    private const float GrowTime = 0.7f;

    public ImageView? LeagueImage;
    public TextView? MessageText,
        TitleText,
        LeagueText,
        ButtonText;

    [Names(NameOf.Sound)]
    public string FireworksSound = "";

    /// <summary>The window welcomes the player to the leagues, and tells no result.</summary>
    private bool isWelcome;

    private static LeagueManager Leagues => LeagueManager.Instance;

    protected override void OnCreate()
    {
        // A result that has been settled is told first, and the welcome comes another time.
        isWelcome = LeagueManager.Welcome.IsDue && !StoredLeagueResult.IsLeagueChangeNext;
        // A player who hears of a result before any welcome was due will not get one.
        if (isWelcome || LeagueManager.Welcome.IsNew)
            LeagueManager.Welcome.NoteSeen();
    }

    protected override void OnEnable()
    {
        StoredLeagueResult.NoteLeagueChangeOpened();
        if (isWelcome)
        {
            // It looks like a rise.
            Show(change: 1);
            return;
        }

        var change = StoredLeagueResult.Change;
        Leagues.ApplyResult();
        Show(change);
        LookForNextTournament();
    }

    /// <param name="change">1 for a rise, -1 for a fall, 0 for a player who stays.</param>
    private void Show(int change)
    {
        ShowTexts(change);
        if (LeagueImage != null)
            LeagueImage.Sprite = LeagueBadges.PictureOf(Leagues.League);
        if (change > 0)
            GrowShieldLater();
    }

    private void ShowTexts(int change)
    {
        var (title, message, screen) = change switch
        {
            > 0 => ("txt_congratulations", "txt_leagueUp", "league_upgrade"),
            < 0 => ("txt_sory", "txt_leagueDown", "league_downgrade"),
            _ => ("txt_welldone", "txt_Sameleague", "league_samestatus"),
        };
        var league = LeagueBadges.NameOf(Leagues.League);
        if (TitleText != null)
            TitleText.SetTextById(title);
        if (MessageText != null)
            MessageText.SetFormattedTextById(
                isWelcome ? "txt_leagueWelcome" : message,
                new TextPlaceholder("###", league)
            );
        if (LeagueText != null)
            LeagueText.Text = league;
        if (ButtonText != null && change < 0)
            ButtonText.SetTextById("ok");
        Analytics.Instance.LogScreen(screen);
    }

    private void GrowShieldLater()
    {
        if (LeagueImage != null)
            LeagueImage.Object.SetActive(false);
        CallLater(nameof(GrowLeagueImage), ShieldDelay);
    }

    public void GrowLeagueImage()
    {
        if (LeagueImage != null)
        {
            LeagueImage.Object.LocalScale = default;
            LeagueImage.Object.SetActive(true);
            LeagueImage.Object.DoScale(1, GrowTime).SetEase(Ease.OutBack);
        }

        Object.PlaySound(FireworksSound);
    }

    private static void LookForNextTournament()
    {
        var hasPlace =
            StarTournamentController.Instance.TakeUpPlace() != 0
            || BlastTournamentController.Instance.TakeUpPlace() != 0;
        if (hasPlace || Leagues.Entry.IsOpen)
            return;
        if (UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.LastLevelBeforeLeagues)
            CloudGateway.Instance.LookForLeagueTournaments();
    }

    public void OnOkButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnInfoButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button))
            Leagues.ShowIntroduction(hidesTimer: true);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    /// <summary>
    /// The list of players may have waited for this window. If there is none yet, a player without a name can choose
    /// one first.
    /// </summary>
    void IWindow.OnClosed()
    {
        if (Leagues.ListNews.IsDueAtOnce)
            Leagues.QueueWaitingList();
        else if (isWelcome && StarTournamentClock.Instance.RemainingTime > 0 && !LeagueManager.HasOwnName)
            Leagues.QueueNameEntry();
    }
}
