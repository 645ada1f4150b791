namespace Pelloria.Game;

public enum GiftBoxType
{
    Wood = 0,
    Silver = 1,
    Gold = 2,

    /// <summary>
    /// The box on a level of a season, which belongs to no gift event. Templates call a season a theme.
    /// </summary>
    ThemeReward = 3,
}

/// <summary>
/// One of the three gift boxes on the road. The player earns it with the first win of a level. The box stands on the
/// button of the next one, and what players read names that one, too.
/// </summary>
public sealed class LevelGiftBox(int level, GiftBoxType type, List<RewardItem> rewards)
{
    /// <summary>The kinds of the three boxes, in the order of their levels.</summary>
    internal static readonly GiftBoxType[] Kinds = [GiftBoxType.Wood, GiftBoxType.Silver, GiftBoxType.Gold];

    /// <summary>The level that has to be won.</summary>
    public int Level { get; } = level;

    /// <summary>The level on whose button the box stands.</summary>
    public int StandsOnLevel => Level + 1;

    public GiftBoxType GiftType { get; } = type;

    public List<RewardItem> Rewards { get; } = rewards;
}
