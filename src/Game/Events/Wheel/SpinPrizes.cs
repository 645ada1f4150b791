using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The moves that stand on the sectors of a wheel. In a level against the clock they are shown as seconds.
/// </summary>
internal sealed class SpinPrizes
{
    private const float SizeOfSeconds = 40;

    private readonly SceneObject wheel;

    /// <summary>The moves of the sectors 1 to 8. The template has them as texts, which Show may replace.</summary>
    private readonly int[] moves;

    /// <param name="wheel">Has the sectors "1" to "8", and a light for each: "Dots/1" to "Dots/8".</param>
    public SpinPrizes(SceneObject wheel)
    {
        this.wheel = wheel;
        moves = [.. WheelMotion.AllSectors.Select(sector => TextOf(sector).Text.ToIntOrDefault(0))];
    }

    public int MovesOf(int sector) => moves[sector - 1];

    public void Show()
    {
        foreach (var sector in WheelMotion.AllSectors)
        {
            var text = TextOf(sector);
            text.Text = ExtraMovesBadge.TextOf(MovesOf(sector));
            // "+18 s" has to fit into the sector, too.
            if (LevelScreen.IsTimed)
                text.FontSize = SizeOfSeconds;
        }
    }

    /// <summary>The lights around the wheel flash.</summary>
    public void FlashLights()
    {
        foreach (var sector in WheelMotion.AllSectors)
            if (wheel.Find("Dots/" + NameOf(sector)) is { } light)
                Tween.RestartAll(light, "Light");
    }

    private TextView TextOf(int sector) => wheel.Require(NameOf(sector) + "/Reward/Text").Require<TextView>();

    private static string NameOf(int sector) => sector.ToString(CultureInfo.InvariantCulture);
}
