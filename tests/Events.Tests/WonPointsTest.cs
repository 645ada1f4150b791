using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// Base of tests in which a player has joined one of three tournaments, and wins points for it. They count once, up to
/// its end.
/// </summary>
public abstract class WonPointsTest : LeaguePlayTest
{
    /// <summary>The points that the player has at first, and those that a level brings.</summary>
    protected const int Before = 100,
        Won = 60;

    /// <summary>
    /// The same for the tournament for stars: the points of three stars, and one for every three of the nine moves that
    /// are left.
    /// </summary>
    protected const int WonWithStars = 3 * StarCredits.PointsOfStar + 3;

    /// <summary>The tournament that the player has joined, and its number.</summary>
    private Kind kind;
    private int tournamentId;

    /// <summary>The three tournaments that count what is won in levels.</summary>
    public enum Kind
    {
        Blasts,
        Stars,
        Ghosts,
    }

    private protected ISlotTournament Tournament =>
        kind switch
        {
            Kind.Blasts => BlastTournamentController.Instance,
            Kind.Stars => StarTournamentController.Instance,
            _ => GhostTournamentController.Instance,
        };

    /// <summary>The cloud's table with the places of its players.</summary>
    protected string Table => kind == Kind.Ghosts ? "PL_SeasontournamentSlots" : "PL_Tournamentslot";

    /// <summary>The player's place in the tournament, as the cloud has it.</summary>
    private protected Row Place =>
        Online
            .Current.Services.Tables.Load(
                Table,
                new Row { ["Unique_Id"] = UserProfile.PlayerId, ["Tournament_Id"] = $"{tournamentId}" }
            )
            .GetAwaiter()
            .GetResult()!;

    /// <summary>Ann gets a place in the tournament, with the first points, and closes all windows about it.</summary>
    protected void Join(Kind joined)
    {
        Choose(joined);
        OfferEntry(
            kind == Kind.Stars ? StarDay : 0,
            NewcomerWindows.IntroKey,
            NewcomerWindows.WelcomeKey,
            LeagueEntryGift.Key
        );
        PlayerName.SetFromCloud("Ann");
        if (kind == Kind.Ghosts)
        {
            new GhostSection().Lines().First().Press!();
            Until(() => Tournament.IsRunning);
            GhostTournamentController.Instance.AddScore(Before);
        }
        else
        {
            LeagueManager.Instance.Entry.Points.Add(Before);
            Until(() => Tournament.IsRunning);
        }

        Stage.Run(1);
        NotePlace();
        ToMap();
    }

    /// <summary>
    /// The player is going to join this tournament. Only then can a test ask for <see cref="Tournament"/>.
    /// </summary>
    protected void Choose(Kind joined) => kind = joined;

    /// <summary>
    /// The player has joined. Only then can a test ask for <see cref="Place"/>, also when the tournament has ended.
    /// </summary>
    protected void NotePlace() => tournamentId = Tournament.TournamentId;

    /// <summary>The game is started without a network.</summary>
    protected void StartOffline()
    {
        StartAgain(() => Online.Switches.IsOffline = true);
        Stage.Run(2);
        ToMap();
    }

    /// <summary>The network is there, and the tournament goes on or is over.</summary>
    protected void Connect()
    {
        Online.Switches.IsOffline = false;
        Until(() => Tournament.IsRunning || Tournament.IsOver);
        Stage.Run(3);
    }

    /// <summary>Wins the newest level, which brings its points to the tournament that runs.</summary>
    protected void WinLevel()
    {
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        CountPoints();
        Win(stars: 3, score: 1000);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        ToMap();
    }

    /// <summary>The player matches so many blasts or ghosts in the level. Stars come with the win.</summary>
    protected static void CountPoints()
    {
        if (Play.EventCounts.CountsBlasts)
            Play.EventCounts.BlastCount = Won;
        if (Play.GhostCounts.IsEnabled)
            Play.EventCounts.GhostCount = Won;
    }
}
