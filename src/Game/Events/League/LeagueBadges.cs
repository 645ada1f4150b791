using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How leagues are called and look.</summary>
public static class LeagueBadges
{
    /// <summary>The shield of a league that the player has not reached.</summary>
    public const string Locked = "league-locked";

    public static string PictureOf(LeagueType league) => $"league-{(int)league}";

    public static string NameOf(LeagueType league) => LocaleManager.instance.GetTextFromID(NameIdOf(league));

    public static string NameIdOf(LeagueType league) => string.Create(CultureInfo.InvariantCulture, $"txt_League{(int)league}");

    internal static LeagueType Mine => LeagueManager.Instance.CurrentLeagueType;
}

/// <summary>The shield of the player's league on a button of the map.</summary>
public sealed class ChangeLeagueIcon : Component
{
    private const string Shield = "img-bg/img-league", Place = "img-timer-bg/Container-LeagueStart";

    protected override void OnEnable() => changeLeagueImage();

    public void changeLeagueImage()
    {
        if (Object.Find(Shield) is { } shield) shield.Require<ImageView>().Sprite = LeagueBadges.PictureOf(LeagueBadges.Mine);
    }

    /// <summary>The player's league has changed while the map is shown.</summary>
    internal static void RefreshOnMap()
    {
        var map = EpisodeScreen.instance;
        if (map == null) return;
        foreach (var button in (SceneObject?[])[map.btn_tournament, map.btn_startournament])
            if (button != null && button.Find(Place) is { } place && place.Get<ChangeLeagueIcon>() is { } icon) icon.changeLeagueImage();
    }
}

/// <summary>The time that is left of whichever tournament runs.</summary>
public sealed class LeagueTimer : SlotTimerText
{
    protected override ISlotTimer? Timer => LeagueManager.Running?.Timer;
}

/// <summary>How far the player is with getting into a tournament: "12/20", for stars in stars.</summary>
public sealed class LeagueScoreUpdate : Component
{
    /// <summary>Its own text if none is set.</summary>
    public TextView? txtTimer;

    /// <summary>The kind that this counter belongs to.</summary>
    public LeaderBoardTournaments CurrentTournament = LeaderBoardTournaments.Blast;

    protected override void OnEnable()
    {
        if (txtTimer == null) txtTimer = Object.Get<TextView>();
        if (txtTimer != null && LeagueManager.CurrentTournament == CurrentTournament) txtTimer.Text = Write(CurrentTournament);
    }

    /// <summary>How many points a blast or a star is worth.</summary>
    internal static int UnitOf(LeaderBoardTournaments kind) => kind == LeaderBoardTournaments.Blast ? 1 : EventCredits.PointsOfStar;

    public static string Write(LeaderBoardTournaments kind)
    {
        var (league, unit) = (LeagueManager.Instance, UnitOf(kind));
        var (score, target) = (league.CurrentScoreForTournamentEntry / unit, league.MinScoreForEntry / unit);
        return string.Create(CultureInfo.InvariantCulture, $"{Math.Min(score, target)}/{target}");
    }
}

/// <summary>The player's place. What a win has raised is seen once its points have landed.</summary>
public sealed class LeagueUserRank : RankText
{
    protected override ISlotTournament? Tournament => LeagueManager.Running;

    protected override string Write(ISlotTournament tournament) =>
        EpisodeScreenManager.ArePointsDue && Text!.Text.Length > 0 ? Text!.Text : base.Write(tournament);
}

/// <summary>The shield of the league above or below the player's, beside a list; on a button of the map the player's own.</summary>
public sealed class League_status_leaderBoard : Component
{
    public bool IsLeagueUpButton, IsEpisodeButton;
    public ImageView? Img_league;

    /// <summary>Goes when there is no such league; itself if none is set.</summary>
    public SceneObject? ObjToDeactivate;

    protected override void OnEnable()
    {
        if (Img_league == null) return;
        if (IsEpisodeButton)
        {
            var isShown = TournamentController.Instance.isTournamentStarted || StarTournamentController.Instance.isTournamentStarted;
            Img_league.Object.SetActive(isShown);
            if (isShown) Img_league.Sprite = LeagueBadges.PictureOf(LeagueBadges.Mine);
            return;
        }

        var league = LeagueBadges.Mine + (IsLeagueUpButton ? 1 : -1);
        if (Enum.IsDefined(league)) Img_league.Sprite = LeagueBadges.PictureOf(league);
        else (ObjToDeactivate == null ? Object : ObjToDeactivate).SetActive(false);
    }
}

/// <summary>All leagues in a row: those below the player's are ticked, those above are locked.</summary>
public sealed class League_Conainer : Component
{
    private const float MineLarger = 1.15f;

    /// <summary>Has a place for each league: "Container-Bronze" and so on.</summary>
    public SceneObject? LeagueContainer;

    protected override void OnEnable() => SetLeagueStatus();

    public void SetLeagueStatus()
    {
        if (LeagueContainer == null) return;
        foreach (var league in Enum.GetValues<LeagueType>())
        {
            if (LeagueContainer.Find($"Container-{league}") is not { } place) continue;
            place.ShowPart("img-current", league == LeagueBadges.Mine);
            place.LocalScale = new Vector3(league == LeagueBadges.Mine ? MineLarger : 1);
            place.ShowPart("img-checkMark", league < LeagueBadges.Mine);
            place.Require("img-league").Require<ImageView>().Sprite = league > LeagueBadges.Mine ? LeagueBadges.Locked : LeagueBadges.PictureOf(league);
        }
    }
}
