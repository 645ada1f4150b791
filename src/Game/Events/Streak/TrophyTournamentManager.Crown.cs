using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which crown the player's wins in a row give, what it brings, and on which level.</summary>
public sealed partial class TrophyTournamentManager
{
    /// <summary>The wins in a row that give the crown of gold. More are not counted.</summary>
    internal const int GoldWins = 5;

    private const int SilverWins = 3;

    /// <summary>Bronze is 1, silver 2, gold 3; 0 without a win.</summary>
    public static int CrownOf(int wins) =>
        wins < 1 ? 0
        : wins < SilverWins ? 1
        : wins < GoldWins ? 2
        : 3;

    /// <summary>The player's crown, also if the map has not shown it yet.</summary>
    public int CurrentCrown => CrownOf(GetWins());

    /// <summary>The crown that the map has shown last.</summary>
    public int ShownCrown => CrownOf(ShownWins);

    public bool HasCrownChanged() => ShownCrown != CurrentCrown;

    /// <summary>The level being played can end the player's wins in a row.</summary>
    public bool IsStreakAtStake =>
        CanWinCrowns && GetWins() > 0 && UserProfile.CurrentLevel == UserProfile.LastUnlockedLevel;

    /// <summary>
    /// The crown puts its powers on the level being played, or about to be. It does so on the first level after those
    /// that have counted.
    /// </summary>
    public bool BringsPowersToLevel =>
        UserProfile.PlayedEventName.Length == 0
        && CanWinCrowns
        && GetWins() > 0
        && UserProfile.CurrentLevel > LastCountedLevel
        && UserProfile.CurrentLevel >= UserProfile.LastUnlockedLevel;

    // ---- What the crowns bring ----

    /// <summary>Settings key: what the three crowns bring, such as "Stripe_1;Bomb_1;Rainbow_1,ThreeMove_1".</summary>
    private const string RewardKey = "TrophyTournamentStartReward";

    /// <summary>What a crown can bring: all that a board can take as a level begins.</summary>
    public static readonly GameRewardType[] CrownRewards =
    [
        GameRewardType.Stripe, GameRewardType.Bomb, GameRewardType.RocketBoxPower, GameRewardType.Rainbow,
        GameRewardType.OneMove, GameRewardType.ThreeMove, GameRewardType.FiveMove,
    ];

    /// <summary>What the crowns of bronze, silver and gold bring.</summary>
    private List<List<RewardItem>> crownRewards = [];

    /// <param name="crown">1 to 3.</param>
    public List<RewardItem> RewardsOf(int crown) => crownRewards.ElementAtOrDefault(crown - 1) ?? [];

    /// <summary>What the player's crown brings, also if the map has not shown it yet.</summary>
    public List<RewardItem> CurrentRewards => RewardsOf(CurrentCrown);

    private void ReadCrownRewards() => crownRewards = [.. Settings.GetText(RewardKey).Split(';').Select(ReadCrown)];

    private static List<RewardItem> ReadCrown(string rewards) =>
        RewardTexts.ReadAll(rewards).FindAll(one => CrownRewards.Contains(one.Kind) && one.Value > 0);
}
