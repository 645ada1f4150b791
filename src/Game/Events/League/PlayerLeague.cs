using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The player's league. Players with two devices can have two leagues for a while: one device has told them of their
/// rise to silver, and the other still runs the tournament that they joined in bronze. There they compete in bronze
/// until it is over.
/// </summary>
public sealed class PlayerLeague
{
    /// <summary>Settings key: the player's own league, as a number.</summary>
    private const string OwnKey = "CurrentLeagueStatus";

    /// <summary>The league that the player belongs to, whatever this device still runs.</summary>
    internal static LeagueType Own
    {
        get
        {
            var stored = Settings.GetInt(OwnKey, (int)LeagueType.Bronze);
            return (LeagueType)Math.Clamp(stored, (int)LeagueType.Bronze, (int)LeagueType.Ruby);
        }
        private set => Settings.SetInt(OwnKey, (int)value);
    }

    /// <summary>
    /// The league in which the player competes on this device. Lists, rules and prizes of the tournament go by it.
    /// </summary>
    public LeagueType Competing { get; private set; } = LeagueType.Bronze;

    /// <summary>Stands for a league that is not known. It is lower than all others.</summary>
    internal const LeagueType None = 0;

    /// <summary>The league that the cloud calls so; <see cref="None"/> for any other text.</summary>
    internal static LeagueType Parse(string name)
    {
        foreach (var league in Enum.GetValues<LeagueType>())
            if (league.ToString() == name)
                return league;
        return None;
    }

    // ---- The player's own league changes ----

    /// <summary>
    /// The cloud says which league the player belongs to. A tournament that runs goes on in the old one.
    /// </summary>
    internal void SetOwnFromCloud(LeagueType league)
    {
        Own = league;
        var hasPlace = LeagueTournaments.Current is { TournamentId: not 0 };
        if (!hasPlace)
            CompeteInOwn();
    }

    /// <summary>The player has risen, fallen or stayed. The cloud hears of it, and so do their other devices.</summary>
    internal static void SetOwnAndSendToCloud(LeagueType league)
    {
        Own = league;
        LeagueInCloud.Send(league);
    }

    /// <summary>For the developer panel and tests: changes both leagues at once, whatever tournament runs.</summary>
    internal void MoveTo(LeagueType league) => Competing = Own = league;

    // ---- The league of the tournament changes ----

    /// <summary>No tournament of another league runs here any more.</summary>
    internal void CompeteInOwn() => Competing = Own;

    /// <summary>
    /// The cloud says in which league the player has joined the tournament. They compete there until it is over.
    /// </summary>
    internal void CompeteIn(LeagueType league)
    {
        if (league == Competing)
            return;
        Competing = league;
        if (MapScreen.Instance != null)
            MapLeagueShield.RefreshOnMap();
    }
}
