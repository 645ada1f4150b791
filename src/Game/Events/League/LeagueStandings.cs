using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the lists of tournaments that count in the leagues: each row shows which league its place leads to.</summary>
public abstract class LeagueStandings : StandingsWindow
{
    public ImageView? img_League;
    public TextView? txt_League, txt_players;

    private int players;

    private static LeagueManager League => LeagueManager.Instance;

    protected override void OnEnable()
    {
        callOtherPopup |= League.doShowLeaderboardScreen;
        League.doShowLeaderboardScreen = false;
        if (Tournament.Timer.TournamentRemainingTime <= 0) League.doShowLeaderboardScreenAfterLevel = false;
        if (img_League != null) img_League.Sprite = LeagueBadges.PictureOf(LeagueBadges.Mine);
        if (txt_League != null) txt_League.setFormattedTextWithID("txt_leagueNamed", new TextFormation("###", LeagueBadges.NameOf(LeagueBadges.Mine)));
        base.OnEnable();
    }

    protected override void OnFill(IReadOnlyList<TournamentPlayersDetails> players)
    {
        this.players = players.Count;
        if (txt_players == null) return;
        txt_players.Object.SetActive(true);
        var isTop = LeagueBadges.Mine == LeagueType.Ruby;
        var last = isTop ? Math.Min(players.Count, League.GetDegradeRankValue(players.Count) - 1) : League.GetUpgradeRankValue(players.Count);
        txt_players.setFormattedTextWithID(isTop ? "txt_TopSameLeague" : "txt_TopUpgrade", new TextFormation("###", last.ToString(CultureInfo.InvariantCulture)));
    }

    protected override void Finish(SceneObject row, int rank)
    {
        if (row.Find("Status-Content/League-Content") is not { } content) return;
        var change = League.ChangeFor(rank, players);
        if (!Enum.IsDefined(LeagueBadges.Mine + change)) change = 0;
        content.ShowPart("up_arrow", change > 0);
        content.ShowPart("down_arrow", change < 0);
        if (content.Find("img-league") is { } shield) shield.Require<ImageView>().Sprite = LeagueBadges.PictureOf(LeagueBadges.Mine + change);
    }

    public void OnInfoButtonClick(Button button)
    {
        if (this.TryTap(button, GameUIController.ButtonTypes.close_button)) League.DisplayLeagueInfoPopup(false);
    }

    /// <summary>Whatever explains the leagues above the list goes with it.</summary>
    public override void OnClose()
    {
        if (StackManager.instance.PeekScreen() is { Name: "League_Intro" } intro) StackManager.instance.Close(intro);
        base.OnClose();
    }

    /// <summary>After the end the list leads on to the prize, or to the news that there is none.</summary>
    protected override void OnClosed() => League.DisplayResult(Tournament);
}

/// <summary>The list of the tournament for blasts.</summary>
public sealed class TournamentScreen : LeagueStandings
{
    protected override ISlotTournament Tournament => TournamentController.Instance;

    protected override string ScreenName => "blast_tournament_leaderboard";
}

/// <summary>The list of the tournament for stars.</summary>
public sealed class StarTournamentScreen : LeagueStandings
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string ScreenName => "star_tournament_leaderboard";
}
