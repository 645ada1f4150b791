using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What each crown for wins in a row puts on the board, as the running event names it.</summary>
internal sealed class CrownRewards
{
    /// <summary>Settings key: what the three crowns bring, such as "Stripe_1;Bomb_1;Rainbow_1,ThreeMove_1".</summary>
    private const string Key = "TrophyTournamentStartReward";

    /// <summary>All that a board can take as a level begins.</summary>
    private static readonly GameRewardType[] PossibleKinds =
    [
        GameRewardType.Stripe, GameRewardType.Bomb, GameRewardType.RocketBoxPower, GameRewardType.Rainbow,
        GameRewardType.OneMove, GameRewardType.ThreeMove, GameRewardType.FiveMove,
    ];

    /// <summary>Of bronze, silver and gold. Empty until <see cref="Read"/> is called.</summary>
    private List<List<RewardItem>> rewards = [];

    public List<RewardItem> Of(CrownKind crown) => rewards.ElementAtOrDefault((int)crown - 1) ?? [];

    public static void Store(string ofAllCrowns) => Settings.SetText(Key, ofAllCrowns);

    public static void DeleteStored() => Settings.Delete(Key);

    public void Read() => rewards = [.. Settings.GetText(Key).Split(';').Select(ReadCrown)];

    private static List<RewardItem> ReadCrown(string text) =>
        RewardTexts.ReadAll(text).FindAll(one => PossibleKinds.Contains(one.Kind) && one.Amount > 0);
}
