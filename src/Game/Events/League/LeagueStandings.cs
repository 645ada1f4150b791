using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows with the list of a tournament that counts in the leagues. Each row shows to which league its
/// place leads.
/// </summary>
public abstract class LeagueStandings : StandingsWindow
{
    public ImageView? LeagueImage;
    public TextView? LeagueText;

    /// <summary>Says how many rise, or in the highest league how many stay.</summary>
    public TextView? PlayersText;

    /// <summary>How many players are in the list. It decides how many of them rise and fall.</summary>
    private int playerCount;

    private static LeagueManager Leagues => LeagueManager.Instance;

    protected override void OnEnable()
    {
        Leagues.ListNews.MarkOpened();
        // These are the last places, which no level changes: the list does not open again after the next one.
        if (Tournament.EndClock.RemainingTime <= 0)
            Leagues.ListNews.CancelAfterLevel();
        ShowLeague();
        base.OnEnable();
    }

    private void ShowLeague()
    {
        if (LeagueImage != null)
            LeagueImage.Sprite = LeagueBadges.PictureOf(Leagues.League);
        if (LeagueText != null)
            LeagueText.SetFormattedTextById("txt_leagueNamed", LeagueBadges.NameOf(Leagues.League));
    }

    protected override void BeforeFilling(IReadOnlyList<TournamentPlayer> players)
    {
        playerCount = players.Count;
        var league = Leagues.League;
        var isTopLeague = league.After(LeagueChange.Rises) == league;
        var lastToStay = Leagues.Rules.GetFirstDemotedRank(playerCount) - 1;
        if (isTopLeague)
            ShowGoodPlaces("txt_TopSameLeague", Math.Min(playerCount, lastToStay));
        else
            ShowGoodPlaces("txt_TopUpgrade", Leagues.Rules.GetLastPromotedRank(playerCount));
    }

    private void ShowGoodPlaces(string textId, int lastRank)
    {
        if (PlayersText == null)
            return;
        PlayersText.Object.SetActive(true);
        PlayersText.SetFormattedTextById(textId, lastRank);
    }

    protected override void FinishRow(SceneObject row, int rank)
    {
        if (row.Find("Status-Content/League-Content") is not { } content)
            return;
        var ownLeague = Leagues.League;
        var nextLeague = ownLeague.After(Leagues.Rules.ChangeFor(rank, playerCount));
        content.ShowPart("up_arrow", nextLeague > ownLeague);
        content.ShowPart("down_arrow", nextLeague < ownLeague);
        if (content.Find("img-league") is { } shield)
            shield.Require<ImageView>().Sprite = LeagueBadges.PictureOf(nextLeague);
    }

    public void OnInfoButtonClick(Button button)
    {
        if (ButtonTaps.TryTap(button))
            NewcomerWindows.ShowIntroduction(hidesTimer: false);
    }

    /// <summary>If the player has opened the window that explains the leagues above this one, it closes, too.</summary>
    public override void OnClose()
    {
        if (ScreenStack.Instance.PeekScreen() is { Name: "League_Intro" } introduction)
            ScreenStack.Instance.Close(introduction);
        base.OnClose();
    }

    /// <summary>If the tournament is over, the prize follows, or the news that there is none.</summary>
    protected override void OnClosed() => LeagueWindows.QueueResult(Tournament);
}
