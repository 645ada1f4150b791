using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the player which league they are in now: whether they have risen, fallen or stayed after a tournament. Once,
/// when they have got into their first one, it welcomes them to the leagues.
/// </summary>
public sealed class LeagueChangeWindow : Component, IWindow
{
    /// <summary>Seconds until the shield appears, after a rise and as a welcome.</summary>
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

    protected override void OnEnable()
    {
        // MarkOpened deletes this.
        var isResultDue = LeagueChangeNews.IsDue;
        LeagueChangeNews.MarkOpened();
        isWelcome = NewcomerWindows.Welcome.IsDue && !isResultDue;
        if (isWelcome)
            WelcomePlayer();
        else
            ShowResult();
    }

    private void WelcomePlayer()
    {
        NewcomerWindows.Welcome.MarkSeen();
        Show(LeagueChangeMessage.Welcomed);
    }

    private void ShowResult()
    {
        // Whoever hears a result before any welcome is no newcomer any more.
        if (NewcomerWindows.Welcome.IsNew)
            NewcomerWindows.Welcome.MarkSeen();
        var message = LeagueChangeMessage.Of(StoredLeagueResult.Change);
        // Forgets that result, and puts the player into the new league, which the texts name.
        LeagueResult.Apply();
        Show(message);
        SearchNextTournament();
    }

    private static void SearchNextTournament()
    {
        var hasNext = StoredLeaguePlace.Restore() is not null || Leagues.Entry.IsOpen;
        if (!hasNext && UserProfile.LastUnlockedLevel > FirebaseController.Instance.Config.LastLevelBeforeLeagues)
            LeagueSearch.Search();
    }

    // ---- What it shows ----

    private void Show(LeagueChangeMessage message)
    {
        ShowTexts(message);
        if (LeagueImage != null)
            LeagueImage.Sprite = LeagueBadges.PictureOf(Leagues.League);
        if (message == LeagueChangeMessage.Risen || message == LeagueChangeMessage.Welcomed)
            GrowShieldLater();
    }

    private void ShowTexts(LeagueChangeMessage message)
    {
        var league = LeagueBadges.NameOf(Leagues.League);
        if (TitleText != null)
            TitleText.SetTextById(message.Title);
        if (MessageText != null)
            MessageText.SetFormattedTextById(message.Text, league);
        if (LeagueText != null)
            LeagueText.Text = league;
        if (ButtonText != null && message == LeagueChangeMessage.Fallen)
            ButtonText.SetTextById("ok");
        Analytics.Instance.LogScreen(message.ReportedName);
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

    // ---- Taps and closing ----

    public void OnOkButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnInfoButtonPressed(Button button)
    {
        if (ButtonTaps.TryTap(button))
            NewcomerWindows.ShowIntroduction(hidesTimer: true);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    /// <summary>
    /// The list of players may have waited for this window. If not, a new player who still has no name is asked for one
    /// in the tournament for stars.
    /// </summary>
    void IWindow.OnClosed()
    {
        var isNameWanted = isWelcome && StarTournamentClock.Instance.RemainingTime > 0 && !PlayerName.IsKnown;
        if (Leagues.ListNews.IsDueNow)
            LeagueWindows.QueueListIfDue();
        else if (isNameWanted)
            NewcomerWindows.QueueNameEntry();
    }
}
