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

    public static string NameOf(LeagueType league) => LocaleManager.Instance.GetText(NameIdOf(league));

    public static string NameIdOf(LeagueType league) => string.Create(CultureInfo.InvariantCulture, $"txt_League{(int)league}");

    internal static LeagueType Mine => LeagueManager.Instance.League;
}

/// <summary>The shield of the player's league on a button of the map.</summary>
public sealed class MapLeagueShield : Component
{
    private const string Shield = "img-bg/img-league", Place = "img-timer-bg/Container-LeagueStart";

    protected override void OnEnable() => Refresh();

    public void Refresh()
    {
        if (Object.Find(Shield) is { } shield) shield.Require<ImageView>().Sprite = LeagueBadges.PictureOf(LeagueBadges.Mine);
    }

    /// <summary>The player's league has changed while the map is shown.</summary>
    internal static void RefreshOnMap()
    {
        var map = MapScreen.Instance;
        if (map == null) return;
        foreach (var button in (SceneObject?[])[map.BlastTournamentButton, map.StarTournamentButton])
            if (button != null && button.Find(Place) is { } place && place.Get<MapLeagueShield>() is { } icon) icon.Refresh();
    }
}

/// <summary>The time that is left of whichever tournament runs.</summary>
public sealed class LeagueTimer : SlotTimer
{
    protected override ISlotClock? EndClock => LeagueManager.Running?.EndClock;
}

/// <summary>How far the player is with getting into a tournament: "12/20", for stars in stars.</summary>
public sealed class LeagueEntryProgress : Component
{
    /// <summary>Its own text if none is set.</summary>
    public TextView? ScoreText;

    /// <summary>The kind that this counter belongs to.</summary>
    public LeagueTournamentType Kind = LeagueTournamentType.Blast;

    protected override void OnEnable()
    {
        if (ScoreText == null) ScoreText = Object.Get<TextView>();
        if (ScoreText != null && LeagueManager.CurrentTournament == Kind) ScoreText.Text = Write(Kind);
    }

    /// <summary>How many points a blast or a star is worth.</summary>
    internal static int UnitOf(LeagueTournamentType kind) => kind == LeagueTournamentType.Blast ? 1 : EventCredits.PointsOfStar;

    public static string Write(LeagueTournamentType kind)
    {
        var (league, unit) = (LeagueManager.Instance, UnitOf(kind));
        var (score, target) = (league.EntryScore / unit, league.MinimumEntryScore / unit);
        return string.Create(CultureInfo.InvariantCulture, $"{Math.Min(score, target)}/{target}");
    }
}

/// <summary>The player's place. What a win has raised is seen once its points have landed.</summary>
public sealed class LeagueUserRank : TournamentRank
{
    protected override ISlotTournament? Tournament => LeagueManager.Running;

    protected override string Write(ISlotTournament tournament) =>
        MapController.ArePointsDue && Text!.Text.Length > 0 ? Text!.Text : base.Write(tournament);
}

/// <summary>The shield of the league above or below the player's, beside a list; on a button of the map the player's own.</summary>
public sealed class LeagueShield : Component
{
    public bool ShowsLeagueAbove, IsOnMap;
    public ImageView? LeagueImage;

    /// <summary>Goes when there is no such league; itself if none is set.</summary>
    public SceneObject? ObjectToHide;

    protected override void OnEnable()
    {
        if (LeagueImage == null) return;
        if (IsOnMap)
        {
            var isShown = BlastTournamentController.Instance.IsRunning || StarTournamentController.Instance.IsRunning;
            LeagueImage.Object.SetActive(isShown);
            if (isShown) LeagueImage.Sprite = LeagueBadges.PictureOf(LeagueBadges.Mine);
            return;
        }

        var league = LeagueBadges.Mine + (ShowsLeagueAbove ? 1 : -1);
        if (Enum.IsDefined(league)) LeagueImage.Sprite = LeagueBadges.PictureOf(league);
        else (ObjectToHide == null ? Object : ObjectToHide).SetActive(false);
    }
}

/// <summary>All leagues in a row: those below the player's are ticked, those above are locked.</summary>
public sealed class LeagueIcons : Component
{
    private const float MineLarger = 1.15f;

    /// <summary>Has a place for each league: "Container-Bronze" and so on.</summary>
    public SceneObject? LeagueContainer;

    protected override void OnEnable() => ShowLeagues();

    public void ShowLeagues()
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
