using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows rewards side by side. It has an icon for each kind, named after it, with the number in "Image/Text".</summary>
public sealed class RewardStrip : Component
{
    private const float Gap = 12;

    /// <summary>Of the icons: many stand closer together, and are smaller.</summary>
    public float Size { get; private set; } = 1;

    /// <summary>The rewards of a text such as "Rainbow_1,InfiniteLife_2", as far as the game can pay them.</summary>
    public static List<RewardItem> Read(string rewards) => CloudGateway.ReadRewards(rewards.Split(','))
        .FindAll(one => UserProfile.IsPayable(one.Kind) && (one.Value > 0 || one.Minutes > 0));

    /// <summary>
    /// Whether such a text names a reward, and how much of each. Beside them may stand some that only a later version gives; a known one
    /// that was mistyped is none of those, and would be lost without a word.
    /// </summary>
    internal static bool CanBeRead(string rewards)
    {
        var parts = rewards.Split(',');
        var known = CloudGateway.ReadRewards(parts);
        return known.Count > 0 && known.TrueForAll(one => one.Value > 0 || one.Minutes > 0) && known.Count == parts.Count(MeansKnown);
    }

    /// <summary>Whether a known kind is meant, even if a blank, the wrong case or a missing number keeps it from being paid.</summary>
    private static bool MeansKnown(string part) => Enum.GetNames<GameRewardType>().Contains(part.Split('_')[0].Trim(), StringComparer.OrdinalIgnoreCase);

    public static void Pay(IEnumerable<RewardItem> rewards)
    {
        foreach (var one in rewards) UserProfile.Instance.GiveReward(one.Kind, one.Value, one.Minutes);
    }

    /// <summary>Hides what was shown before.</summary>
    /// <returns>The icons, in the order of the rewards.</returns>
    public List<SceneObject> Show(IEnumerable<RewardItem> rewards)
    {
        foreach (var icon in Object.Children) icon.SetActive(false);
        List<SceneObject> shown = [];
        foreach (var one in rewards)
        {
            if (Object.Find(one.Kind.ToString()) is not { } icon) continue;
            icon.Require("Image/Text").Require<TextView>().Text = Amount(one);
            icon.SetLastSibling();
            icon.SetActive(true);
            shown.Add(icon);
        }

        if (shown.Count == 0) return shown;
        var (room, width) = (Object.Rect!.Size.X, shown[0].Rect!.Size.X);
        Size = Math.Min(1, room / (shown.Count * (width + Gap) - Gap));
        Object.Require<HorizontalLayout>().Spacing = Size * (width + Gap) - width;
        foreach (var icon in shown) icon.LocalScale = new System.Numerics.Vector3(Size, Size, 1);
        return shown;
    }

    private static string Amount(RewardItem reward)
    {
        if (reward.Kind != GameRewardType.InfiniteLife) return reward.Value.ToString(CultureInfo.InvariantCulture);
        if (reward.Minutes is > 0 and < 60) return LocaleManager.Instance.GetFormattedText("txt_2Mins", new TextPlaceholder("###", reward.Minutes.ToString(CultureInfo.InvariantCulture)));
        var hours = reward.Minutes > 0 ? reward.Minutes / 60f : reward.Value;
        return LocaleManager.Instance.GetFormattedText("txt_hours", new TextPlaceholder("###", hours.ToString("0.#", CultureInfo.InvariantCulture)));
    }
}
