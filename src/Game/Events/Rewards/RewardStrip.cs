using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows rewards side by side, each with an icon and its number. The template has an icon, named after the kind, for
/// each that can come there. Other kinds are left out.
/// </summary>
public sealed class RewardStrip : Component
{
    /// <summary>Between two icons in their full size.</summary>
    private const float Gap = 12;

    /// <summary>The size of the icons: 1, or less if there are too many for the row.</summary>
    public float Size { get; private set; } = 1;

    /// <summary>Shows these rewards instead of what was shown before. Of each kind there can be only one.</summary>
    /// <returns>The icons, in the order of the rewards.</returns>
    public List<SceneObject> Show(IEnumerable<RewardItem> rewards)
    {
        foreach (var icon in Object.Children)
            icon.SetActive(false);
        List<SceneObject> shown = [];
        foreach (var one in rewards)
        {
            if (Object.Find(one.Kind.ToString()) is not { } icon)
                continue;
            icon.Require("Image/Text").Require<TextView>().Text = AmountOf(one);
            icon.SetLastSibling();
            icon.SetActive(true);
            shown.Add(icon);
        }

        if (shown.Count > 0)
            FitIntoRow(shown);
        return shown;
    }

    private void FitIntoRow(List<SceneObject> shown)
    {
        var (room, width) = (Object.Rect!.Size.X, shown[0].Rect!.Size.X);
        var neededRoom = shown.Count * (width + Gap) - Gap;
        Size = Math.Min(1, room / neededRoom);
        // The layout gives each icon its full width, also if it is shown smaller.
        Object.Require<HorizontalLayout>().Spacing = Size * (width + Gap) - width;
        foreach (var icon in shown)
            icon.LocalScale = new Vector3(Size, Size, 1);
    }

    /// <returns>A number; for endless lives a time in minutes or hours.</returns>
    internal static string AmountOf(RewardItem reward)
    {
        var number = reward.Amount.ToString(CultureInfo.InvariantCulture);
        if (reward.Kind != GameRewardType.InfiniteLife)
            return number;
        if (reward.Amount < RewardItem.MinutesPerHour)
            return TimeText("txt_2Mins", number);
        var hours = reward.Amount / (float)RewardItem.MinutesPerHour;
        return TimeText("txt_hours", hours.ToString("0.#", CultureInfo.InvariantCulture));
    }

    private static string TimeText(string textId, string number) =>
        LocaleManager.Instance.GetFormattedText(textId, new TextPlaceholder("###", number));
}
