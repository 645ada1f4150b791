namespace Pelloria.Game;

/// <summary>
/// Reads rewards from texts such as "Coin_25,Rainbow_1,InfiniteLife_1.5". So they are written in the cloud's tables and
/// in settings: a kind of <see cref="GameRewardType"/>, and how much of it.
/// </summary>
public static class RewardTexts
{
    private static readonly Dictionary<string, GameRewardType> Kinds = Enum.GetValues<GameRewardType>()
        .ToDictionary(kind => kind.ToString());

    /// <summary>The rewards that the game can pay. Others are left out.</summary>
    public static List<RewardItem> Read(string rewards) =>
        ReadAll(rewards).FindAll(one => RewardGiver.CanGive(one.Kind) && HasAmount(one));

    /// <summary>
    /// All rewards of a known kind, also such as the game can't pay. If the number can't be read, it is 0.
    /// </summary>
    public static List<RewardItem> ReadAll(string rewards)
    {
        List<RewardItem> items = [];
        foreach (var text in rewards.Split(','))
        {
            if (text.Split('_') is not [var name, var amount, ..] || !Kinds.TryGetValue(name, out var kind))
                continue;
            var isTime = kind == GameRewardType.InfiniteLife;
            items.Add(new RewardItem(kind, isTime ? MinutesOf(amount) : amount.ToIntOrDefault(0)));
        }

        return items;
    }

    /// <summary>Texts give the time of endless lives in hours: "InfiniteLife_1.5" means 90 minutes.</summary>
    private static int MinutesOf(string hours) => (int)(hours.ToFloatOrDefault(0) * RewardItem.MinutesPerHour);

    /// <summary>
    /// Whether a text names a reward, and how much of each. Rewards that only a later version of the game knows may
    /// stand beside them. A known one with a blank, the wrong case or no number may not: it would be lost without a
    /// word.
    /// </summary>
    internal static bool IsValid(string rewards)
    {
        var readable = ReadAll(rewards);
        var meant = rewards.Split(',').Count(NamesKnownKind);
        var isAnyMistyped = readable.Count != meant || !readable.TrueForAll(HasAmount);
        return readable.Count > 0 && !isAnyMistyped;
    }

    private static bool HasAmount(RewardItem reward) => reward.Amount > 0;

    /// <summary>
    /// Whether a known kind is meant, even if a blank, the wrong case or a missing number keeps it from being read.
    /// </summary>
    private static bool NamesKnownKind(string text) =>
        Kinds.Keys.Contains(text.Split('_')[0].Trim(), StringComparer.OrdinalIgnoreCase);
}
