using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows how many blasts the last win has brought, above the button of their tournament on the map, and lets the number
/// sink into the button.
/// </summary>
public sealed class BlastFlight : Component
{
    /// <summary>The part of the button that is copied to show the blasts.</summary>
    private const string SignName = "blast_collect_tour";

    /// <summary>The text in that part. The template calls it by what it says at first.</summary>
    private const string SignText = "+5";

    /// <summary>Seconds in which the sign appears, and in which it sinks.</summary>
    private const float SwellTime = 0.25f;

    internal IEnumerator<Wait> Fly(int blasts)
    {
        const float startDelay = 1,
            readingTime = 1.1f,
            restTime = 1,
            endDelay = 1;

        var button = Object.Require<LeagueButtons>().BlastButton;
        if (button == null)
            yield break;
        yield return Wait.Seconds(startDelay);
        if (button.Find(SignName) is not { } template)
            yield break;

        var sign = ShowSign(template, button, blasts);
        try
        {
            yield return Wait.Seconds(readingTime);
            if (button.Find(LeagueFlights.PowerIcon) is { } icon)
                Sink(sign, icon);
            LeagueUserRank.ShowNewPlace(Object);
            yield return Wait.Seconds(restTime);
        }
        finally
        {
            Destroy(sign);
        }

        yield return Wait.Seconds(endDelay);
    }

    private static SceneObject ShowSign(SceneObject template, SceneObject button, int blasts)
    {
        var sign = template.Copy(button);
        sign.LocalPosition = template.LocalPosition;
        sign.LocalScale = Vector3.Zero;
        sign.Require(SignText).Require<TextView>().Text = "+" + blasts.ToString(CultureInfo.InvariantCulture);
        sign.SetActive(true);
        sign.DoScale(1, SwellTime).SetEase(Ease.OutBack);
        return sign;
    }

    private static void Sink(SceneObject sign, SceneObject icon)
    {
        LeagueFlights.Shake(icon);
        sign.DoMove(icon.Position, SwellTime).SetEase(Ease.InSine);
        sign.DoScale(0, SwellTime).SetEase(Ease.InSine);
    }
}
