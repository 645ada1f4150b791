using System.Globalization;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Announces a tournament that counts in the leagues.</summary>
public sealed class LeagueTournamentRow : EventRow
{
    internal const string PlayersColumn = "UserCount";

    private const string PlayerLimitColumn = "UserLimit";

    /// <summary>The cloud's table has the column with this misspelt name.</summary>
    private const string SlotSizeColumn = "SloatLimit";

    /// <summary>A row can't be used if one of these is there, but is no number.</summary>
    private static readonly string[] NumberColumns =
    [
        nameof(MinimumScore),
        PlayersColumn,
        PlayerLimitColumn,
        SlotSizeColumn,
        .. Enum.GetValues<LeagueType>().Select(PlayersColumnOf),
    ];

    /// <summary>From 1.</summary>
    public int Id;

    /// <summary>What brings points: "Blast" or "Star".</summary>
    public string TournamentName = "";

    /// <summary>How many percent of a slot rise into the next league: "Bronze_20;Silver_15".</summary>
    [Column("UpgradeValue")]
    public string PromotionPercents = "";

    /// <summary>How many percent of a slot fall into the league below, written in the same way.</summary>
    [Column("DegradeValue")]
    public string DemotionPercents = "";

    /// <summary>How many points a player has to win first to get in.</summary>
    public int MinimumScore;

    /// <summary>Players who have a place.</summary>
    [Column(PlayersColumn)]
    public int Players;

    /// <summary>How many players can have a place.</summary>
    [Column(PlayerLimitColumn)]
    public int PlayerLimit;

    /// <summary>How many players compete with each other in one slot; 0 if all do.</summary>
    [Column(SlotSizeColumn)]
    public int SlotSize;

    // ---- Players of each league who have a place: see PlayersOf ----

    [Column("League1UserCount")]
    public int BronzePlayers;

    [Column("League2UserCount")]
    public int SilverPlayers;

    [Column("League3UserCount")]
    public int GoldPlayers;

    [Column("League4UserCount")]
    public int EmeraldPlayers;

    [Column("League5UserCount")]
    public int RubyPlayers;

    /// <summary>The column that counts the players of a league, such as "League1UserCount" for bronze.</summary>
    internal static string PlayersColumnOf(LeagueType league) => $"League{(int)league}UserCount";

    /// <summary>Players of a league who have a place.</summary>
    internal int PlayersOf(LeagueType league) =>
        league switch
        {
            LeagueType.Bronze => BronzePlayers,
            LeagueType.Silver => SilverPlayers,
            LeagueType.Gold => GoldPlayers,
            LeagueType.Emerald => EmeraldPlayers,
            LeagueType.Ruby => RubyPlayers,
            _ => 0,
        };

    // ---- Reading it ----

    internal LeagueTournamentType Kind => LeagueTournaments.ParseKind(TournamentName);

    /// <returns>Null if the row has no valid id or no valid end, or a text where a number belongs.</returns>
    internal static LeagueTournamentRow? TryRead(Row row)
    {
        var isReadable =
            row.Number(nameof(Id)) != 0
            && EventTime.TryRead(row.Text(nameof(EndDate)), out _)
            && Array.TrueForAll(NumberColumns, column => IsNumberOrMissing(row, column));
        return isReadable ? RowMapper.FromRow<LeagueTournamentRow>(row) : null;
    }

    private static bool IsNumberOrMissing(Row row, string column) =>
        !row.TryGetValue(column, out var value)
        || int.TryParse(value.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out _);
}
