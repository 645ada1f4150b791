namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Where a level stands in the tournaments over levels of their own: "3_10-p2-s1" is the third of ten, in the second
/// set for players of tier 1.
/// </summary>
/// <param name="Position">Among the levels of its set, from 1 on.</param>
/// <param name="Length">How many levels its tournament has: five or ten.</param>
/// <param name="Set">1 or 2.</param>
/// <param name="Tier">
/// For players of these levels of the road: 1 for the first 350, 2 for the next ones, and so on.
/// </param>
/// <param name="IsUpper">It is for those who have won the tournament and play it again.</param>
public sealed record EventPlace(int Position, int Length, int Set, int Tier, bool IsUpper = false)
{
    /// <summary>A set has five levels for the short tournament, and ten for the long one.</summary>
    public const int LevelsOfSet = ShortLength + 10;

    private const int ShortLength = 5;

    /// <summary>
    /// Players on so many levels of the road get the same tournaments. "TournamentLevels.json" says so, which the
    /// workshop writes anew.
    /// </summary>
    public const int LevelsOfTier = 350;

    /// <summary>Any level of a tournament or feast may have what the first forty levels of the road show.</summary>
    public const int FirstReached = 40;

    /// <summary>The level of the road up to which the players of this tier have met all things.</summary>
    public int Reached => Math.Max(FirstReached, (Tier - 1) * LevelsOfTier);

    /// <summary>
    /// A number beyond those of the road. Each set has room for its levels and their harder forms. These numbers must
    /// stay: the chances of each level follow from its number.
    /// </summary>
    public int Number
    {
        get
        {
            const int beforeFirst = 2200,
                setsOfTier = 2;
            var setsBefore = (Tier - 1) * setsOfTier + Set - 1;
            var beforeTournament = Length == ShortLength ? 0 : ShortLength;
            return beforeFirst + setsBefore * 2 * LevelsOfSet + beforeTournament + Position;
        }
    }

    /// <returns>null for the name of any other level.</returns>
    public static EventPlace? Parse(string name) =>
        name.Split('_', '-') is [var position, var length, ['p', .. var set], ['s', .. var tier]]
            ? new EventPlace(
                PlannedLevel.ToNumber(position),
                PlannedLevel.ToNumber(length),
                PlannedLevel.ToNumber(set),
                PlannedLevel.ToNumber(tier)
            )
            : null;
}
