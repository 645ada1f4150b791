using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Base of tests in which a player takes part in the weekly tournaments of the leagues, in the world as it comes with
/// the game. Whoever wins enough points while the entry is open gets a place among 40 rivals. At the end the first ones
/// win prizes and rise to the next league, and the last ones fall.
/// </summary>
public abstract class LeagueTournamentTest : CloudTest
{
    /// <summary>Days of 2027: the tournament for blasts begins on a Monday, the one for stars on a Thursday.</summary>
    protected static readonly DateTime Monday = new(2027, 3, 1, 7, 0, 0, DateTimeKind.Utc),
        Thursday = new(2027, 3, 4, 13, 0, 0, DateTimeKind.Utc);

    protected const int Hour = 3600;

    /// <summary>
    /// When the tournament for blasts ends that has just begun on <see cref="Monday"/>. Each lasts 76 hours.
    /// </summary>
    protected static readonly DateTime EndOfBlasts = new(2027, 3, 4, 10, 0, 0, DateTimeKind.Utc);

    /// <summary>Seconds from the beginning of a tournament to some hours after its end.</summary>
    protected const int AfterTheEnd = 90 * Hour;

    /// <summary>The players of a tournament: the player, and the rivals.</summary>
    protected const int PlayerCount = 1 + 40;

    /// <summary>Points that are enough for a place in a tournament, which asks for fewer.</summary>
    protected const int EnoughToGetIn = 30;

    /// <summary>Points that no rival wins in a whole tournament.</summary>
    protected const int EnoughToLead = 5000;

    /// <summary>Values of <see cref="LeagueEntryGift.Key"/>: the gift for getting in.</summary>
    protected const int GiftIsDue = 1,
        GiftIsTaken = 2;

    protected static LeagueManager League => LeagueManager.Instance;

    protected static BlastTournamentController Blasts => BlastTournamentController.Instance;

    /// <summary>The tournament for blasts, and the player's points in it.</summary>
    protected static (Phase Phase, int Score) State =>
        (
            Blasts.IsRunning ? Phase.Running
            : Blasts.IsOver ? Phase.Over
            : League.Entry.IsOpen ? Phase.Entry
            : Phase.None,
            Blasts.PlayerScore
        );

    /// <summary>The row of the tournament that runs now.</summary>
    protected static Row Tournament =>
        Rows("PL_Tournaments").Single(row => row.Number("Id") == ChosenLeagueTournament.Id);

    /// <summary>The world is still there after a restart.</summary>
    protected override void Start()
    {
        Online.Current.WorldFile = PathOf("world.db");
        base.Start();
    }

    /// <summary>A player of this league, who has no place yet, starts the game at this time.</summary>
    protected void Begin(DateTime time, LeagueType league = LeagueType.Silver)
    {
        Time.SetDeviceTime(time);
        // Both are done already: clearing up after versions long before this one.
        Settings.SetInt("LeaguePrefsResetManually", 1);
        Settings.SetInt("ResetAllTournamentData", 1);
        Settings.SetInt("CurrentLeagueStatus", (int)league);
        Start();
        LearnId();
        LookForEvents();
    }

    /// <summary>
    /// The player gets a place in the tournament for blasts, and has <see cref="EnoughToGetIn"/> points there.
    /// </summary>
    protected void Join()
    {
        Begin(Monday);
        Win(EnoughToGetIn);
    }

    /// <summary>Wins a new level.</summary>
    /// <param name="points">What it brings in the tournament for blasts.</param>
    /// <param name="stars">These and the moves left count in the tournament for stars.</param>
    /// <param name="eventName">Of the event to which the level belongs; "" for the levels of the map.</param>
    protected void Win(int points, int stars = 0, int movesLeft = 0, string eventName = "")
    {
        EventCredits.OnLevelWon(WonLevels.Of(60, eventName, movesLeft, blasts: points) with { Stars = stars });
        Stage.Run(0.5f);
    }

    /// <summary>The game looks for events, as at the beginning of a session.</summary>
    protected void LookForEvents()
    {
        UserProfile.SetLastUnlockedLevel(60);
        EventSearch.SearchAll();
        Stage.Run(1);
    }

    /// <summary>The game is closed at once and started again later.</summary>
    protected void StartAgain(double secondsLater = 0)
    {
        Stage.Step();
        Restart();
        Time.Advance(secondsLater);
        LookForEvents();
    }
}
