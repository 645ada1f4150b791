using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the lists of tournaments that count in the leagues: each row shows which league its place leads to.</summary>
public abstract class LeagueStandings : StandingsWindow
{
    public ImageView? LeagueImage;
    public TextView? LeagueText, PlayersText;

    private int players;

    private static LeagueManager Leagues => LeagueManager.Instance;

    protected override void OnEnable()
    {
        AllowsOtherWindows |= Leagues.ListNews.IsDueAtOnce;
        Leagues.ListNews.NoteOpened();
        if (Tournament.EndClock.RemainingTime <= 0) Leagues.ListNews.ForgetLevel();
        if (LeagueImage != null) LeagueImage.Sprite = LeagueBadges.PictureOf(LeagueBadges.Mine);
        if (LeagueText != null) LeagueText.SetFormattedTextById("txt_leagueNamed", new TextPlaceholder("###", LeagueBadges.NameOf(LeagueBadges.Mine)));
        base.OnEnable();
    }

    protected override void OnFill(IReadOnlyList<TournamentPlayer> players)
    {
        this.players = players.Count;
        if (PlayersText == null) return;
        PlayersText.Object.SetActive(true);
        var isTop = LeagueBadges.Mine == LeagueType.Ruby;
        var last = isTop ? Math.Min(players.Count, Leagues.GetFirstDemotedRank(players.Count) - 1) : Leagues.GetLastPromotedRank(players.Count);
        PlayersText.SetFormattedTextById(isTop ? "txt_TopSameLeague" : "txt_TopUpgrade", new TextPlaceholder("###", last.ToString(CultureInfo.InvariantCulture)));
    }

    protected override void Finish(SceneObject row, int rank)
    {
        if (row.Find("Status-Content/League-Content") is not { } content) return;
        var change = Leagues.ChangeFor(rank, players);
        if (!Enum.IsDefined(LeagueBadges.Mine + change)) change = 0;
        content.ShowPart("up_arrow", change > 0);
        content.ShowPart("down_arrow", change < 0);
        if (content.Find("img-league") is { } shield) shield.Require<ImageView>().Sprite = LeagueBadges.PictureOf(LeagueBadges.Mine + change);
    }

    public void OnInfoButtonClick(Button button)
    {
        if (WindowTaps.TryTap(button)) Leagues.ShowIntroduction(false);
    }

    /// <summary>Whatever explains the leagues above the list goes with it.</summary>
    public override void OnClose()
    {
        if (ScreenStack.Instance.PeekScreen() is { Name: "League_Intro" } introduction) ScreenStack.Instance.Close(introduction);
        base.OnClose();
    }

    /// <summary>After the end the list leads on to the prize, or to the news that there is none.</summary>
    protected override void OnClosed() => Leagues.QueueResult(Tournament);
}

/// <summary>The list of the tournament for blasts.</summary>
public sealed class BlastTournamentScreen : LeagueStandings
{
    protected override ISlotTournament Tournament => BlastTournamentController.Instance;

    protected override string ScreenName => "blast_tournament_leaderboard";
}

/// <summary>The list of the tournament for stars.</summary>
public sealed class StarTournamentScreen : LeagueStandings
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string ScreenName => "star_tournament_leaderboard";
}
