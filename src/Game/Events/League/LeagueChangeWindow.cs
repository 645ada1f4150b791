using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The news about the player's league after a tournament. Once, before the first one, it welcomes the player to the leagues.</summary>
public sealed class LeagueChangeWindow : Component, IWindow
{
    private const float LookDelay = 0.5f, GrowTime = 0.7f;

    public ImageView? LeagueImage;
    public TextView? MessageText, TitleText, LeagueText, ButtonText;

    [Names(NameOf.Sound)]
    public string FireworksSound = "";

    private bool isWelcome;

    private static LeagueManager Leagues => LeagueManager.Instance;

    protected override void OnCreate()
    {
        // A result whose prize is claimed is told first, and the welcome later. Without a claim it must not count yet.
        isWelcome = Settings.GetInt(LeagueManager.WelcomeKey) == 1 && Settings.GetInt(LeagueManager.ClaimedKey) != 1;
        if (isWelcome || !Settings.Has(LeagueManager.WelcomeKey)) Settings.SetInt(LeagueManager.WelcomeKey, 2);
    }

    protected override void OnEnable()
    {
        Settings.Delete(LeagueManager.ClaimedKey);
        var change = isWelcome ? 1 : Leagues.ResultChange;
        if (!isWelcome) Leagues.ApplyResult();
        var name = LeagueBadges.NameOf(Leagues.League);
        var (title, message, screen) = change switch
        {
            > 0 => ("txt_congratulations", "txt_leagueUp", "league_upgrade"),
            < 0 => ("txt_sory", "txt_leagueDown", "league_downgrade"),
            _ => ("txt_welldone", "txt_Sameleague", "league_samestatus"),
        };
        if (TitleText != null) TitleText.SetTextById(title);
        if (MessageText != null) MessageText.SetFormattedTextById(isWelcome ? "txt_leagueWelcome" : message, new TextPlaceholder("###", name));
        if (LeagueText != null) LeagueText.Text = name;
        if (ButtonText != null && change < 0) ButtonText.SetTextById("ok");
        if (LeagueImage != null) LeagueImage.Sprite = LeagueBadges.PictureOf(Leagues.League);
        Analytics.Instance.LogScreen(screen);
        if (change > 0)
        {
            if (LeagueImage != null) LeagueImage.Object.SetActive(false);
            CallLater(nameof(GrowLeagueImage), LookDelay);
        }

        if (!isWelcome) LookForNextTournament();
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
        if (StarTournamentController.Instance.TakeUpPlace() == 0 && BlastTournamentController.Instance.TakeUpPlace() == 0 && !Leagues.IsEntryOpen
            && FirebaseController.Instance.Config.league_tournament_min_level < UserProfile.LastUnlockedLevel) CloudGateway.Instance.LookForLeagueTournaments();
    }

    public void OnOkButtonPressed(Button button) => this.Tap(button, nameof(OnClose));

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnInfoButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button)) Leagues.ShowIntroduction(true);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    /// <summary>The list that was put off opens now; whoever is new may choose a name first.</summary>
    void IWindow.OnClosed()
    {
        if (Leagues.ListNews.IsDueAtOnce) Leagues.QueueWaitingList();
        else if (isWelcome && StarTournamentClock.Instance.RemainingTime > 0 && !LeagueManager.HasOwnName)
            Leagues.QueueNameEntry();
    }
}
